using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>
/// Remembers the state of all cards and heroes on the table, and finds out what has changed since the last comparison.
/// </summary>
sealed class TableSnapshot
{
    /// <summary>All keywords except those that always end after a fighter's first turn.</summary>
    static readonly CardPassivesEnum[] reportedKeywords =
        [.. Enum.GetValues<CardPassivesEnum>().Except([CardPassivesEnum.Sleep, CardPassivesEnum.Eager])];

    List<CardOrHeroState> previousStates = [];

    public List<Outcome> UpdateAndFindChanges(GameState match)
    {
        List<CardOrHeroState> oldStates = previousStates,
            newStates = [.. match.players.SelectMany(static player => GetStates(player.Value))];
        previousStates = newStates;
        if (oldStates.Count == 0)
            return [];
        var changes = oldStates.ConvertAll(state => newStates.Exists(state.IsSameCardOrHero)
            ? Compare(state, newStates.Find(state.IsSameCardOrHero), CardChange.None)
            : Compare(state, GetState(state.Owner, state.Card!), CardChange.Removed));
        foreach (var state in newStates.Where(state => !oldStates.Exists(state.IsSameCardOrHero)))
            changes.Add(Compare(GetPrintedState(state), state, CardChange.Added));
        changes.RemoveAll(static change => change is { IsEmpty: true, WasDelayed: false }
            // The default weapon only exists for the rules. Players do not see that it disappears.
            or { cardChange: CardChange.Removed, target.cardID.id: EquiptOrBuffWeapon.DefaultWeapon });
        return changes;
    }

    static Outcome Compare(CardOrHeroState old, CardOrHeroState now, CardChange change)
    {
        var gainedArmour = Math.Max(0, now.Armour - old.Armour);
        // A hero's life includes the armour here, so lost armour counts as lost life.
        var life = now.Life - old.Life - gainedArmour;
        return new Outcome(old.Card is null ? GetHeroTarget(old.Owner) : GetCardTarget(old.Card))
        {
            attack = now.Attack - old.Attack,
            // The life of a weapon is its durability. Each attack reduces it, which is not reported.
            life = old.Card?.cardType == CardTypesEnum.Weapon ? Math.Max(0, life) : life,
            cardChange = change,
            armour = gainedArmour,
            // Effects add modifiers. The cost of a card or power changes the base value instead, and does not count.
            mana = old.Card is null ? old.Owner.mana.SumModifiersAfter(old.LastManaModifierIndex) : 0,
            HasDelayedChange = now.DelayedChangeCount > old.DelayedChangeCount,
            WasDelayed = now.DelayedChangeCount < old.DelayedChangeCount,
            IsPurified = now.IsPurified && !old.IsPurified,
            GainedKeywords = [.. now.Keywords.Except(old.Keywords)
                .Concat(IsStunExtended() ? [CardPassivesEnum.Stun] : [])],
            LostKeywords = [.. old.Keywords.Except(now.Keywords)],
        }.Simplify();

        bool IsStunExtended() => old.Stun is not null && now.Stun is not null && now.Stun != old.Stun;
    }

    static IEnumerable<CardOrHeroState> GetStates(PlayerInfo player) =>
    [
        new(player, null, 0, player.damageToDefeat, [])
        {
            Armour = player.armor.effectiveValue,
            DelayedChangeCount =
                player.RuntimeEffects.Count + player.stats.Sum(static stat => stat.Value.DelayedModifierCount),
            LastManaModifierIndex = player.mana.currentModifierIndex,
        },
        .. player.board.cards.Concat(player.weapons.cards)
            .Where(static card => card.cardType != CardTypesEnum.Spell).Select(card => GetState(player, card)),
    ];

    static CardOrHeroState GetState(PlayerInfo owner, RuntimeCard card) =>
        new(owner, card, card.attack.effectiveValue, card.life.effectiveValue,
            [.. reportedKeywords.Where(card.HasKeyword)])
        {
            DelayedChangeCount = card.stats.Sum(static stat => stat.Value.DelayedModifierCount)
                + card.keywords.Count(static keyword => keyword.delay > 0),
            IsPurified = card.IsPurified,
            Stun = card.keywords.Find(static keyword => keyword.passiveId == (int)CardPassivesEnum.Stun),
        };

    /// <summary>Returns the state that is printed on the card. New cards are compared with it.</summary>
    static CardOrHeroState GetPrintedState(CardOrHeroState state) => state with
    {
        Attack = GetPrintedStat(state.Card!, CardStatsEnum.Attack),
        Life = GetPrintedStat(state.Card!, CardStatsEnum.Life),
        Keywords = [.. state.Card!.definition.keywords.Select(static keyword => (CardPassivesEnum)keyword.passiveId)
            .Intersect(reportedKeywords)],
    };

    static int GetPrintedStat(RuntimeCard card, CardStatsEnum type)
    {
        var id = card.namedStats[type].statId;
        return card.definition.stats.Find(stat => stat.statId == id)!.originalValue;
    }

    /// <param name="Card">Null for a hero.</param>
    /// <param name="Life">Includes the hero's armour.</param>
    readonly record struct CardOrHeroState(
        PlayerInfo Owner, RuntimeCard? Card, int Attack, int Life, CardPassivesEnum[] Keywords)
    {
        public int Armour { get; init; }

        public int DelayedChangeCount { get; init; }

        public int LastManaModifierIndex { get; init; }

        public RuntimePassive? Stun { get; init; }

        public bool IsPurified { get; init; }

        public bool IsSameCardOrHero(CardOrHeroState other) =>
            Card == other.Card && (Card is not null || Owner == other.Owner);
    }
}
