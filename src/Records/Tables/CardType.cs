using Korvu.Records;

namespace Varnkit;

public class CardType
{
    public int currentId;
    public string name = "";
    public GameEnums.CardTypesEnum cardTypeEnum;
    public List<CardStat> stats = [];
    public List<StatDestroyCardCondition> destroyConditions = [];

    /// <summary>Whether a played card moves to the zone <see cref="zoneId"/> after its effects.</summary>
    public bool moveAfterTriggeringEffect;

    public int zoneId;
}
