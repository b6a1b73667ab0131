using Korvu.Records.Content;

namespace Varnkit;

/// <summary>The tables that a match is played by. Copies of one match must have equal ones.</summary>
public class MatchTables(List<PlayerStat> playerStats, List<CardStat> cardStats, List<GameZoneType> gameZones, List<CardType> cardTypes)
{
    public readonly List<PlayerStat> playerStats = playerStats;
    public readonly List<CardStat> cardStats = cardStats;
    public readonly List<GameZoneType> gameZones = gameZones;
    public readonly List<CardType> cardTypes = cardTypes;

    public MatchTables(GameTables tables) : this(tables.PlayerStats.definitionStats, tables.CardStats.definitionStats,
        tables.GameZones.gameZoneTypes, tables.CardTypes.allCardTypes)
    { }

    /// <summary>Cards that a hand holds; what is drawn beyond is burned.</summary>
    public int handLimit = 10;

    /// <summary>Milliseconds between a card's move and the triggers that it fires, so that the move can be seen.</summary>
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
