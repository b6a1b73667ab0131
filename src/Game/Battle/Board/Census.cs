namespace Korvu.Gameplay;

/// <summary>Remembers who was on the table, and how he was, so that it can be told what has become of him.</summary>
sealed class Census
{
    List<Entry> before = [];

    /// <summary>Counts anew.</summary>
    /// <returns>What has changed since the last time, first of those who were there.</returns>
    public List<Outcome> Take(GameState match)
    {
        var now = new List<Entry>();
        foreach (var player in match.players.Values)
        {
            now.Add(new(player, null, 0, player.namedStats[PlayerStatsEnum.Life].effectiveValue + player.namedStats[PlayerStatsEnum.Armor].effectiveValue));
            foreach (var zone in (ReadOnlySpan<GameZonesEnum>)[GameZonesEnum.Board, GameZonesEnum.Weapon])
                foreach (var card in player.namedZones[zone].cards)
                    if (card.cardType != CardTypesEnum.Spell)
                        now.Add(Read(player, card));
        }
        var changes = new List<Outcome>();
        foreach (var old in before)
        {
            var (fate, current) = now.Exists(old.IsSame) ? (Fate.Stays, now.Find(old.IsSame)) : (Fate.Falls, Read(old.Owner, old.Card!));
            // What an aura gave goes with whoever falls, and a weapon gets blunt by striking.
            var (attack, life) = (fate == Fate.Stays ? current.Attack - old.Attack : 0, current.Life - old.Life);
            if (old.Card?.cardType == CardTypesEnum.Weapon)
                life = Math.Max(0, life);
            if (fate != Fate.Stays || attack != 0 || life != 0)
                changes.Add(Tell(old, attack, life, fate));
        }
        if (before.Count > 0)
            changes.AddRange(now.Where(entry => !before.Exists(entry.IsSame)).Select(static entry => Tell(entry, 0, 0, Fate.Comes)));
        before = now;
        return changes;
    }

    static Entry Read(PlayerInfo owner, RuntimeCard card) =>
        new(owner, card, card.namedStats[CardStatsEnum.Attack].effectiveValue, card.namedStats[CardStatsEnum.Life].effectiveValue);

    static Outcome Tell(Entry entry, int attack, int life, Fate fate) =>
        new(new(entry.Owner.photonID, entry.Card?.cardId ?? TurnHistoryManager.NoCard, entry.Card?.instanceId ?? 0), attack, life, fate);

    /// <param name="Card">None for the hero.</param>
    readonly record struct Entry(PlayerInfo Owner, RuntimeCard? Card, int Attack, int Life)
    {
        public bool IsSame(Entry other) => Card == other.Card && (Card is not null || Owner == other.Owner);
    }
}
