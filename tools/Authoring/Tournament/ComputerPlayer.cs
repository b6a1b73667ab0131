using Korvu.Gameplay;
using Varnkit;
using static Korvu.Authoring.Tournament.AttackWorth;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Plays as the game's computer opponent does: whatever it holds, then at whatever stands in the way, and only then at the hero.</summary>
class ComputerPlayer(GameState state, PlayerInfo own, Random random) : SensiblePlayer(state, own)
{
    const int MostFightersToJoin = 6;

    IEnumerator<bool> turn = null!;

    public override void StartTurn() => turn = PlayTurn().GetEnumerator();

    public override bool TakeAction() => turn.MoveNext();

    /// <summary>Stops after everything that it does.</summary>
    IEnumerable<bool> PlayTurn()
    {
        foreach (var type in new[] { CardTypesEnum.Fighter, CardTypesEnum.Spell, CardTypesEnum.Weapon })
            foreach (var card in Hand.FindAll(card => card.cardType == type))
                if (TryToPlay(card))
                    yield return true;
        if (Own.korvPower is { } power && power.korvuPowerCost <= Mana && power.abilities.Exists(own => Reaches(own, null)) && ChooseTarget(power.abilities, null, out var target))
        {
            UsePower(target);
            yield return true;
        }
        var attackers = Own.weapons.cards.Concat(Board(Own)).ToArray();
        foreach (var (index, attacker) in attackers.Index())
            if ((attacker.cardType == CardTypesEnum.Weapon || Board(Own).Contains(attacker)) && CanAttack(attacker))
            {
                Attack(attacker, attackers.Skip(index));
                yield return true;
            }
    }

    bool TryToPlay(RuntimeCard card)
    {
        if (!Hand.Contains(card) || card.definition.costs[0].value > Mana
            || card.cardType == CardTypesEnum.Fighter && Board(Own).Count > MostFightersToJoin
            || card.cardType == CardTypesEnum.Weapon && Own.weapons.cards.Count > 0
            || !ChooseTarget(card.runtimeAbilities, card, out var target))
            return false;
        Play(card, target);
        return true;
    }

    /// <param name="all">Him, and those who attack after him.</param>
    void Attack(RuntimeCard attacker, IEnumerable<RuntimeCard> all)
    {
        var targets = Board(Enemy).FindAll(card => LifeOf(card) > 0 && !card.HasKeyword(CardPassivesEnum.Stealth));
        var guardian = targets.Find(card => card.HasKeyword(CardPassivesEnum.Guardian));
        if (guardian is null && !attacker.HasKeyword(CardPassivesEnum.Eager)
            && all.Where(card => CanAttack(card) && !card.HasKeyword(CardPassivesEnum.Eager)).Sum(AttackOf) >= Enemy.lifeLeft)
            FightHero(attacker);
        else if ((guardian ?? Pick(targets)) is { } target)
        {
            if (attacker.cardType != CardTypesEnum.Weapon || !Backfire.IsReckless(Own, Backfire.OfBlow(attacker, target)))
                Fight(attacker, target);
        }
        else if (!attacker.HasKeyword(CardPassivesEnum.Eager))
            FightHero(attacker);
    }

    bool Reaches(RuntimeAbility ability, RuntimeCard? source) => Reach(ability, source) is { availablePlayers.Count: > 0 } or { availableCards.Count: > 0 };

    AvailableTargets Reach(RuntimeAbility ability, RuntimeCard? source) =>
        ability.effect!.AreTargetsAvailable(State, Own, source, ability, null, actualTargets: false, nonRandom: true);

    /// <summary>Any hero that can be reached, or else any card. False when there is none.</summary>
    bool ChooseTarget(IReadOnlyList<RuntimeAbility> abilities, RuntimeCard? source, out TargetData? target)
    {
        target = null;
        if (abilities is not [var ability, ..])
            return true;
        if (!Effect.IsTargetingRequired(ability))
            return (source?.cardType != CardTypesEnum.Spell || Reaches(ability, source)) && !IsReckless(abilities, null);
        var reach = Reach(ability, source);
        if (IsReckless([ability], TargetData.Hero(Own)))
            reach.availablePlayers.Remove(Own);
        target = Pick(reach.availablePlayers) is { } hero ? TargetData.Hero(hero) : Pick(reach.availableCards) is { } card ? TargetData.Card(card) : null;
        return target is not null && !IsReckless(abilities, target);

        bool IsReckless(IReadOnlyList<RuntimeAbility> all, TargetData? chosen) => Backfire.IsReckless(Own, Backfire.OfUse(Own, all, chosen, source));
    }

    T? Pick<T>(List<T> from) where T : class => from.Count == 0 ? null : from[random.Next(from.Count)];
}
