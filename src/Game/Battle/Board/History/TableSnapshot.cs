using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>
/// Stores the state of all cards on the table and finds out what has changed since the last comparison.
/// </summary>
sealed class TableSnapshot
{
    /// <summary>All keywords except those that always end after a fighter's first turn.</summary>
    static readonly CardPassivesEnum[] reportedKeywords =
        [.. Enum.GetValues<CardPassivesEnum>().Except([CardPassivesEnum.Sleep, CardPassivesEnum.Eager])];

    List<Entry> previousEntries = [];

    public List<Outcome> FindChanges(GameState match)
    {
        List<Entry> old = previousEntries,
            now = [.. match.players.SelectMany(static player => CreateEntries(player.Value))];
        previousEntries = now;
        if (old.Count == 0)
            return [];
        var changes = old.ConvertAll(entry => now.Exists(entry.IsSame)
            ? Compare(entry, now.Find(entry.IsSame), CardChange.None)
            : Compare(entry, CreateEntry(entry.Owner, entry.Card!), CardChange.Removed));
        foreach (var entry in now.Where(entry => !old.Exists(entry.IsSame)))
            changes.Add(Compare(GetPrintedEntry(entry), entry, CardChange.Added));
        changes.RemoveAll(static change => change is { IsEmpty: true, WasDelayed: false }
            // When a hero without a weapon loses a bonus, the invisible default weapon disappears. This is not
            // reported.
            or { cardChange: CardChange.Removed, target.cardID.id: EquiptOrBuffWeapon.DefaultWeapon });
        return changes;
    }

    static Outcome Compare(Entry old, Entry now, CardChange change)
    {
        // Armour that was lost in an attack counts as lost life.
        var armour = Math.Max(0, now.Armour - old.Armour);
        var life = now.Life - old.Life - armour;
        return new Outcome(old.Card is null ? GetHeroTarget(old.Owner) : GetCardTarget(old.Card))
        {
            attack = now.Attack - old.Attack,
            // A weapon always loses durability when it attacks. This is not reported.
            life = old.Card?.cardType == CardTypesEnum.Weapon ? Math.Max(0, life) : life,
            cardChange = change,
            armour = armour,
            // Spent Bark power returns in the next turn, so only real changes count.
            mana = old.Card is null ? old.Owner.mana.SumModifiersAfter(old.LastManaModifier) : 0,
            HasDelayedChange = now.DelayedChanges > old.DelayedChanges,
            WasDelayed = now.DelayedChanges < old.DelayedChanges,
            IsPurified = now.IsPurified && !old.IsPurified,
            GainedKeywords = [.. now.Keywords.Except(old.Keywords)
                .Concat(IsStunExtended() ? [CardPassivesEnum.Stun] : [])],
            LostKeywords = [.. old.Keywords.Except(now.Keywords)],
        }.Simplify();

        bool IsStunExtended() => old.Stun is not null && now.Stun is not null && now.Stun != old.Stun;
    }

    static IEnumerable<Entry> CreateEntries(PlayerInfo player) =>
    [
        new(player, null, 0, player.damageToDefeat, [])
        {
            Armour = player.armor.effectiveValue,
            DelayedChanges = player.RuntimeEffects.Count + player.stats.Sum(static stat => stat.Value.DelayedModifiers),
            LastManaModifier = player.mana.currentModifierIndex,
        },
        .. player.board.cards.Concat(player.weapons.cards)
            .Where(static card => card.cardType != CardTypesEnum.Spell).Select(card => CreateEntry(player, card)),
    ];

    static Entry CreateEntry(PlayerInfo owner, RuntimeCard card) =>
        new(owner, card, card.attack.effectiveValue, card.life.effectiveValue,
            [.. reportedKeywords.Where(card.HasKeyword)])
        {
            DelayedChanges = card.stats.Sum(static stat => stat.Value.DelayedModifiers)
                + card.keywords.Count(static keyword => keyword.delay > 0),
            IsPurified = card.IsPurified,
            Stun = card.keywords.Find(static keyword => keyword.passiveId == (int)CardPassivesEnum.Stun),
        };

    /// <summary>
    /// The card as it is printed. A new card is compared with this. The original values of its stats cannot be used,
    /// because a fighter that copies another fighter also copies those.
    /// </summary>
    static Entry GetPrintedEntry(Entry entry) => entry with
    {
        Attack = GetPrintedStat(entry.Card!, CardStatsEnum.Attack),
        Life = GetPrintedStat(entry.Card!, CardStatsEnum.Life),
        Keywords = [.. entry.Card!.definition.keywords.Select(static keyword => (CardPassivesEnum)keyword.passiveId)
            .Intersect(reportedKeywords)],
    };

    static int GetPrintedStat(RuntimeCard card, CardStatsEnum type)
    {
        var id = card.namedStats[type].statId;
        return card.definition.stats.Find(stat => stat.statId == id)!.originalValue;
    }

    /// <param name="Card">Null for the hero.</param>
    /// <param name="Life">Includes the hero's armour.</param>
    readonly record struct Entry(PlayerInfo Owner, RuntimeCard? Card, int Attack, int Life, CardPassivesEnum[] Keywords)
    {
        public int Armour { get; init; }

        public int DelayedChanges { get; init; }

        public int LastManaModifier { get; init; }

        public RuntimePassive? Stun { get; init; }

        public bool IsPurified { get; init; }

        public bool IsSame(Entry other) => Card == other.Card && (Card is not null || Owner == other.Owner);
    }
}
