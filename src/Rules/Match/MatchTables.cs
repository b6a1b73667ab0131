using Korvu.Records.Content;

namespace Varnkit;

/// <summary>The content tables for a match. All copies of the match must use the same tables.</summary>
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

    /// <summary>The maximum number of cards in a hand. Further cards are discarded when they are drawn.</summary>
    public int handLimit = 10;

    /// <summary>
    /// The time in milliseconds after which abilities react to the move of a card. Meanwhile, the player sees the move.
    /// </summary>
    public int moveTriggerDelay = 1017;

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
