using Korvu.Records.Content;

namespace Varnkit;

/// <summary>All devices in a match must use the same tables and limits.</summary>
public class MatchTables(
    List<PlayerStat> playerStats, List<CardStat> cardStats, List<GameZoneType> gameZones, List<CardType> cardTypes)
{
    public readonly List<PlayerStat> playerStats = playerStats;
    public readonly List<CardStat> cardStats = cardStats;
    public readonly List<GameZoneType> gameZones = gameZones;
    public readonly List<CardType> cardTypes = cardTypes;

    public MatchTables(GameTables tables) : this(tables.PlayerStats.definitionStats, tables.CardStats.definitionStats,
        tables.GameZones.gameZoneTypes, tables.CardTypes.allCardTypes)
    { }

    public int maxHandSize = 10;

    /// <summary>Lets players see a card move before abilities react to the move.</summary>
    public int triggerDelayMilliseconds = 1017;

    public GameZoneType GetZone(int zoneId)
    {
        foreach (var row in gameZones)
            if (row.currentId == zoneId)
                return row;
        throw new InvalidOperationException($"The zone table has no row {zoneId}.");
    }

    public CardStat GetCardStat(int statId)
    {
        foreach (var row in cardStats)
            if (row.currentId == statId)
                return row;
        throw new InvalidOperationException($"The card-stat table has no row {statId}.");
    }
}
