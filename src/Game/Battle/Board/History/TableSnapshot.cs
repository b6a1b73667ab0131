using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>Stores the state of all cards on the table and finds out what has changed since the last time.</summary>
sealed class TableSnapshot
{
    /// <summary>Without the keywords that always end after a fighter's first turn.</summary>
    static readonly CardPassivesEnum[] reportedKeywords =
        [.. Enum.GetValues<CardPassivesEnum>().Except([CardPassivesEnum.Sleep, CardPassivesEnum.Eager])];

    List<Entry> before = [];

    public List<Outcome> FindChanges(GameState match)
    {
        List<Entry> old = before, now = [.. match.players.SelectMany(static player => ReadSide(player.Value))];
        before = now;
        if (old.Count == 0)
            return [];
        var changes = old.ConvertAll(entry => now.Exists(entry.IsSame)
            ? Compare(entry, now.Find(entry.IsSame), Fate.Stays)
            : Compare(entry, Read(entry.Owner, entry.Card!), Fate.Dies));
        foreach (var entry in now.Where(entry => !old.Exists(entry.IsSame)))
            changes.Add(Compare(AsPrinted(entry), entry, Fate.Appears));
        changes.RemoveAll(static change => change is { IsEmpty: true, IsDue: false }
            // When a hero without a weapon loses a bonus, the invisible default weapon disappears. That is not worth
            // mentioning.
            or { fate: Fate.Dies, who.cardID.id: EquiptOrBuffWeapon.DefaultWeapon });
        return changes;
    }

    static Outcome Compare(Entry old, Entry now, Fate fate)
    {
        // Armour that was lost to a blow counts as lost life.
        var armour = Math.Max(0, now.Armour - old.Armour);
        var life = now.Life - old.Life - armour;
        return new Outcome(old.Card is null ? HeroOf(old.Owner) : TargetOf(old.Card))
        {
            attack = now.Attack - old.Attack,
            // A weapon always loses durability when it attacks, so that is not mentioned.
            life = old.Card?.cardType == CardTypesEnum.Weapon ? Math.Max(0, life) : life,
            fate = fate,
            armour = armour,
            // Spent Bark power returns in the next turn, so only real changes count.
            mana = old.Card is null ? old.Owner.mana.SumModifiersAfter(old.LastManaModifier) : 0,
            IsDelayed = now.DelayedChanges > old.DelayedChanges,
            IsDue = now.DelayedChanges < old.DelayedChanges,
            IsPurified = now.IsPurified && !old.IsPurified,
            GainedKeywords = [.. now.Keywords.Except(old.Keywords)
                .Concat(IsStunExtended() ? [CardPassivesEnum.Stun] : [])],
            LostKeywords = [.. old.Keywords.Except(now.Keywords)],
        }.Reduce();

        // Whether a stun has been extended.
        bool IsStunExtended() => old.Stun is not null && now.Stun is not null && now.Stun != old.Stun;
    }

    static IEnumerable<Entry> ReadSide(PlayerInfo player) =>
    [
        new(player, null, 0, player.damageToDefeat, [])
        {
            Armour = player.armor.effectiveValue,
            DelayedChanges = player.RuntimeEffects.Count + player.stats.Sum(static stat => stat.Value.DelayedModifiers),
            LastManaModifier = player.mana.currentModifierIndex,
        },
        .. player.board.cards.Concat(player.weapons.cards)
            .Where(static card => card.cardType != CardTypesEnum.Spell).Select(card => Read(player, card)),
    ];

    static Entry Read(PlayerInfo owner, RuntimeCard card) =>
        new(owner, card, card.attack.effectiveValue, card.life.effectiveValue,
            [.. reportedKeywords.Where(card.HasKeyword)])
        {
            DelayedChanges = card.stats.Sum(static stat => stat.Value.DelayedModifiers)
                + card.keywords.Count(static keyword => keyword.delay > 0),
            IsPurified = card.IsPurified,
            Stun = card.keywords.Find(static keyword => keyword.passiveId == (int)CardPassivesEnum.Stun),
        };

    /// <summary>
    /// The card as it is printed. For a new card, only differences from this are news. The original values of its stats
    /// cannot be used, because a fighter that copies another one also copies those.
    /// </summary>
    static Entry AsPrinted(Entry entry) => entry with
    {
        Attack = Printed(entry.Card!, CardStatsEnum.Attack),
        Life = Printed(entry.Card!, CardStatsEnum.Life),
        Keywords = [.. entry.Card!.definition.keywords.Select(static keyword => (CardPassivesEnum)keyword.passiveId)
            .Intersect(reportedKeywords)],
    };

    static int Printed(RuntimeCard card, CardStatsEnum number)
    {
        var id = card.namedStats[number].statId;
        return card.definition.stats.Find(stat => stat.statId == id)!.originalValue;
    }

    /// <param name="Card">Null for the hero.</param>
    /// <param name="Life">Includes the hero's armour.</param>
    readonly record struct Entry(PlayerInfo Owner, RuntimeCard? Card, int Attack, int Life, CardPassivesEnum[] Keywords)
    {
        public int Armour { get; init; }

        /// <summary>The number of delayed changes.</summary>
        public int DelayedChanges { get; init; }

        public int LastManaModifier { get; init; }

        public RuntimePassive? Stun { get; init; }

        public bool IsPurified { get; init; }

        public bool IsSame(Entry other) => Card == other.Card && (Card is not null || Owner == other.Owner);
    }
}
