using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>Counts who is on the table, and tells what has changed since the last time.</summary>
sealed class Census
{
    /// <summary>Without those that wear off in the turn in which a fighter arrives.</summary>
    static readonly CardPassivesEnum[] toldKeywords =
        [.. Enum.GetValues<CardPassivesEnum>().Except([CardPassivesEnum.Sleep, CardPassivesEnum.Eager])];

    List<Entry> before = [];

    public List<Outcome> Take(GameState match)
    {
        List<Entry> old = before, now = [.. match.players.SelectMany(static player => ReadSide(player.Value))];
        before = now;
        if (old.Count == 0)
            return [];
        var changes = old.ConvertAll(entry => now.Exists(entry.IsSame)
            ? Compare(entry, now.Find(entry.IsSame), Fate.Stays)
            : Compare(entry, Read(entry.Owner, entry.Card!), Fate.Falls));
        foreach (var entry in now.Where(entry => !old.Exists(entry.IsSame)))
            changes.Add(Compare(Print(entry), entry, Fate.Comes));
        changes.RemoveAll(static change => change is { IsNothing: true, IsDue: false }
            // Bare paws do not fall: they are only paws again.
            or { fate: Fate.Falls, who.cardID.id: EquiptOrBuffWeapon.DefaultWeapon });
        return changes;
    }

    static Outcome Compare(Entry old, Entry now, Fate fate)
    {
        // Armour that wards off a blow is lost like life.
        var armour = Math.Max(0, now.Armour - old.Armour);
        var life = now.Life - old.Life - armour;
        return new Outcome(old.Card is null ? HeroOf(old.Owner) : TargetOf(old.Card))
        {
            attack = now.Attack - old.Attack,
            // A weapon gets blunt by striking.
            life = old.Card?.cardType == CardTypesEnum.Weapon ? Math.Max(0, life) : life,
            fate = fate,
            armour = armour,
            // What a player spends he has back with each turn.
            barks = old.Card is null ? old.Owner.mana.AddedSince(old.LatestBarks) : 0,
            IsDelayed = now.Awaited > old.Awaited,
            IsDue = now.Awaited < old.Awaited,
            IsPurified = now.IsPurified && !old.IsPurified,
            Won = [.. now.Keywords.Except(old.Keywords).Concat(IsStunnedAnew() ? [CardPassivesEnum.Stun] : [])],
            Lost = [.. old.Keywords.Except(now.Keywords)],
        }.Reduce();

        // For a longer time.
        bool IsStunnedAnew() => old.Stun is not null && now.Stun is not null && now.Stun != old.Stun;
    }

    static IEnumerable<Entry> ReadSide(PlayerInfo player) =>
    [
        new(player, null, 0, player.lifeLeft, [])
        {
            Armour = player.armor.effectiveValue,
            Awaited = player.RuntimeEffects.Count + player.stats.Sum(static stat => stat.Value.Awaited),
            LatestBarks = player.mana.currentModifierIndex,
        },
        .. player.board.cards.Concat(player.weapons.cards)
            .Where(static card => card.cardType != CardTypesEnum.Spell).Select(card => Read(player, card)),
    ];

    static Entry Read(PlayerInfo owner, RuntimeCard card) =>
        new(owner, card, card.attack.effectiveValue, card.life.effectiveValue, [.. toldKeywords.Where(card.HasKeyword)])
        {
            Awaited = card.stats.Sum(static stat => stat.Value.Awaited)
                + card.keywords.Count(static keyword => keyword.delay > 0),
            IsPurified = card.IsPurified,
            Stun = card.keywords.Find(static keyword => keyword.passiveId == (int)CardPassivesEnum.Stun),
        };

    /// <summary>
    /// The card as it is printed, which everybody can read: of a newcomer, only what differs from it is news. The
    /// original values of his numbers would not do, since a fighter who copies another one takes those over, too.
    /// </summary>
    static Entry Print(Entry entry) => entry with
    {
        Attack = Printed(entry.Card!, CardStatsEnum.Attack),
        Life = Printed(entry.Card!, CardStatsEnum.Life),
        Keywords = [.. entry.Card!.definition.keywords.Select(static keyword => (CardPassivesEnum)keyword.passiveId)
            .Intersect(toldKeywords)],
    };

    static int Printed(RuntimeCard card, CardStatsEnum number)
    {
        var id = card.namedStats[number].statId;
        return card.definition.stats.Find(stat => stat.statId == id)!.originalValue;
    }

    /// <param name="Card">None for the hero.</param>
    /// <param name="Life">With the armour of the hero.</param>
    readonly record struct Entry(PlayerInfo Owner, RuntimeCard? Card, int Attack, int Life, CardPassivesEnum[] Keywords)
    {
        public int Armour { get; init; }

        /// <summary>How many changes are to come in some turns.</summary>
        public int Awaited { get; init; }

        public int LatestBarks { get; init; }

        public RuntimePassive? Stun { get; init; }

        public bool IsPurified { get; init; }

        public bool IsSame(Entry other) => Card == other.Card && (Card is not null || Owner == other.Owner);
    }
}
