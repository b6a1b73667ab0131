using Varnkit;

namespace Korvu.Records.Content;

/// <summary>A card type in the tables that designers edit.</summary>
public class CardTypeRow
{
    public GameEnums.CardTypesEnum type;

    public List<GameEnums.CardStatsEnum> stats = [];
    public List<StatDestroyCardCondition> destroyConditions = [];

    /// <summary>The zone to which a card moves after its effects. Null if it stays on the board.</summary>
    public GameEnums.GameZonesEnum? movesTo;

    public CardType ToRecord(IReadOnlyList<CardStat> cardStats) => new()
    {
        currentId = (int)type,
        name = type.ToString(),
        cardTypeEnum = type,
        stats = [.. cardStats.Where(stat => stats.Contains(stat.cardStatType))],
        destroyConditions = destroyConditions,
        moveAfterTriggeringEffect = movesTo is not null,
        zoneId = (int)(movesTo ?? GameEnums.GameZonesEnum.Board),
    };
}
