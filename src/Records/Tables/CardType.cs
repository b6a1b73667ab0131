/*
 * Describes a kind of card by its stats, the conditions that destroy it and the id of a zone.
 */
using Korvu.Records;

namespace Varnkit;

public class CardType
{
    public int currentId;
    public string name = "";
    public GameEnums.CardTypesEnum cardTypeEnum;
    public List<CardStat> stats = [];
    public List<StatDestroyCardCondition> destroyConditions = [];

    public bool moveAfterTriggeringEffect;

    public int zoneId;
}
