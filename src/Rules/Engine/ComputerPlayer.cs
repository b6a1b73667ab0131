using static Varnkit.EffectSolver;

namespace Varnkit;

/// <summary>
/// Decides what the computer does in its turn. It follows the same simple steps each time, obeys the
/// <see cref="Rulebook"/>, and avoids actions that would defeat its own hero.
/// </summary>
/// <param name="random">The computer's own random numbers. It must not use those of the match, because the copies of
/// the match would then no longer be equal.</param>
public sealed partial class ComputerPlayer(GameState state, PlayerInfo computer, Random random)
{
    PlayerInfo enemy => state.GetOppositePlayer(computer.photonID)!;

    /// <summary>
    /// Returns the actions of a turn. Each action is chosen when the caller requests it, so the caller must first carry
    /// out the previous action with all its consequences.
    /// </summary>
    public IEnumerable<MatchAction> PlayTurn()
    {
        foreach (var card in GetCreatureCardsInHand())
            if (Play(card) is { } play) yield return play;
        foreach (var card in GetSpellCardsInHand())
            if (Play(card) is { } play) yield return play;
        if (GetWeaponCard() is null
            && GetWeaponCardsInHand().Select(Play).FirstOrDefault(play => play is not null) is { } weaponPlay)
            yield return weaponPlay;

        // Fighters that join the board during the attacks do not attack in this turn.
        var fighters = GetBoardCreatures();
        if (GetWeaponCard() is { } weapon && ChooseAttack(weapon) is { } heroAttack) yield return heroAttack;
        foreach (var fighter in fighters)
            if (ChooseAttack(fighter) is { } attack) yield return attack;
    }

    /// <summary>Returns how the computer would play this card, or null if it would not play it.</summary>
    public MatchAction.PlayCard? Play(RuntimeCard card)
    {
        TargetData? target = null;
        if (card.runtimeAbilities is [var ability, ..] && Effect.IsTargetingRequired(ability))
        {
            target = GetAbilityTarget(card, ability);
            if (target is null) return null;
        }
        var play = new MatchAction.PlayCard(computer.photonID, card.instanceId, computer.board.cards.Count, target);
        return play.FindRefusal(state) is null && !WouldPlayDefeatOwnHero(card, target) ? play : null;
    }

    /// <summary>Prefers a Guardian as the target, then any other fighter without Stealth, then the hero.</summary>
    MatchAction.Attack? ChooseAttack(RuntimeCard attacker)
    {
        var target = GetOpponentCreature(checkForGuardian: true, AnyCard);
        var attack = new MatchAction.Attack(computer.photonID, attacker.instanceId, target?.instanceId);
        return attack.FindRefusal(state) is null && !WouldAttackDefeatOwnHero(attacker, target) ? attack : null;
    }

    /// <summary>Picks a hero if the ability can target one, otherwise a card.</summary>
    TargetData? GetAbilityTarget(RuntimeCard card, RuntimeAbility ability)
    {
        var targets = Rulebook.FindTargets(state, computer, card, ability);
        targets.availablePlayers.RemoveAll(hero => WouldPlayDefeatOwnHero(card, TargetData.Hero(hero)));
        return PickRandom(targets.availablePlayers) is { } hero ? TargetData.Hero(hero)
            : PickRandom(targets.availableCards) is { } other ? TargetData.Card(other)
            : null;
    }

    bool WouldPlayDefeatOwnHero(RuntimeCard card, TargetData? target)
    {
        var damage = 0;
        foreach (var ability in card.runtimeAbilities)
            if (ability.triggerType == TriggerTypes.OnPlay && ability.Get(AbilityKeywords.Life) is < 0 and var life
                && TargetsOwnHero(ability))
                damage += card.GetMasteryBonus() - life;
        return damage >= computer.damageToDefeat;

        bool TargetsOwnHero(RuntimeAbility ability) => ability.effect!
            .AreTargetsAvailable(state, computer, card, ability, target, actualTargets: true, nonRandom: true)
            .availablePlayers.Contains(computer);
    }

    /// <summary>Whether the computer's hero would be defeated if he attacked this fighter with his weapon.</summary>
    bool WouldAttackDefeatOwnHero(RuntimeCard attacker, RuntimeCard? target) =>
        attacker.cardType == CardTypesEnum.Weapon && target is not null
        && computer.damageToDefeat <= AttackOf(target)
            + (target.HasKeyword(CardPassivesEnum.Redirect) ? AttackOf(attacker) : 0);

    T? PickRandom<T>(List<T> items) where T : class => items.Count == 0 ? null : items[random.Next(items.Count)];
}
