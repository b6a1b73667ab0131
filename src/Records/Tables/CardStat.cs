/*
 * Ties a stat's initial value and limits to Attack or Life.
 */
using Korvu.Records;

namespace Varnkit;

public class CardStat : DefinitionStat
{
    public GameEnums.CardStatsEnum cardStatType;
}
