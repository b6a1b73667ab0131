using static Varnkit.EffectSolver;

namespace Varnkit;

/// <param name="random">
/// Must not be shared with the match, whose random numbers have to be the same on both players' devices.
/// </param>
public sealed partial class ComputerPlayer(GameState state, PlayerInfo computer, Random random)
{
    PlayerInfo opponent => state.GetOppositePlayer(computer.photonID)!;

    /// <summary>
    /// Chooses each action only when the caller requests it. The caller must carry out an action before it requests
    /// the next one.
    /// </summary>
    public IEnumerable<PlayerAction> ChooseActions()
    {
        foreach (var card in GetCreatureCardsInHand())
            if (Play(card) is { } play) yield return play;
        foreach (var card in GetSpellCardsInHand())
            if (Play(card) is { } play) yield return play;
        if (GetWeaponCard() is null
            && GetWeaponCardsInHand().Select(Play).FirstOrDefault(play => play is not null) is { } weaponPlay)
            yield return weaponPlay;

        var fightersBeforeAttacks = GetBoardCreatures();
        if (GetWeaponCard() is { } weapon && ChooseAttack(weapon) is { } weaponAttack) yield return weaponAttack;
        foreach (var fighter in fightersBeforeAttacks)
            if (ChooseAttack(fighter) is { } attack) yield return attack;
    }

    /// <summary>
    /// Returns the action that plays the card, without carrying it out. Returns null if the card cannot be played or
    /// would defeat the computer's own hero.
    /// </summary>
    public PlayerAction.PlayCard? Play(RuntimeCard card)
    {
        TargetData? target = null;
        if (card.runtimeAbilities is [var ability, ..] && Effect.IsTargetingRequired(ability))
        {
            target = ChooseAbilityTarget(card, ability);
            if (target is null) return null;
        }
        var play = new PlayerAction.PlayCard(computer.photonID, card.instanceId, computer.board.cards.Count, target);
        return play.FindRefusal(state) is null && !DefeatsOwnHeroWhenPlayed(card, target) ? play : null;
    }

    /// <summary>If there is no fighter to attack, the target is the opponent's hero.</summary>
    PlayerAction.Attack? ChooseAttack(RuntimeCard attacker)
    {
        var targetFighter = GetOpponentCreature(checkForGuardian: true, AnyCardId);
        var attack = new PlayerAction.Attack(computer.photonID, attacker.instanceId, targetFighter?.instanceId);
        return attack.FindRefusal(state) is null && !DefeatsOwnHeroWhenAttacking(attacker, targetFighter)
            ? attack : null;
    }

    TargetData? ChooseAbilityTarget(RuntimeCard card, RuntimeAbility ability)
    {
        var targets = Rulebook.FindTargets(state, computer, card, ability);
        targets.availablePlayers.RemoveAll(hero => DefeatsOwnHeroWhenPlayed(card, TargetData.Hero(hero)));
        return PickRandom(targets.availablePlayers) is { } hero ? TargetData.Hero(hero)
            : PickRandom(targets.availableCards) is { } targetCard ? TargetData.Card(targetCard)
            : null;
    }

    bool DefeatsOwnHeroWhenPlayed(RuntimeCard card, TargetData? target)
    {
        var damage = 0;
        foreach (var ability in card.runtimeAbilities)
            if (ability.triggerType == TriggerTypes.OnPlay
                && ability.Get(AbilityKeywords.Life) is < 0 and var lifeChange
                && TargetsOwnHero(ability))
                damage += card.GetMasteryBonus() - lifeChange;
        return damage >= computer.lifeAndArmor;

        bool TargetsOwnHero(RuntimeAbility ability) => ability.effect!
            .AreTargetsAvailable(state, computer, card, ability, target, actualTargets: true, nonRandom: true)
            .availablePlayers.Contains(computer);
    }

    bool DefeatsOwnHeroWhenAttacking(RuntimeCard attacker, RuntimeCard? targetFighter) =>
        attacker.cardType == CardTypesEnum.Weapon && targetFighter is not null
        && computer.lifeAndArmor <= GetAttackValue(targetFighter)
            + (targetFighter.HasKeyword(CardPassivesEnum.Redirect) ? GetAttackValue(attacker) : 0);

    T? PickRandom<T>(List<T> items) where T : class => items.Count == 0 ? null : items[random.Next(items.Count)];
}
