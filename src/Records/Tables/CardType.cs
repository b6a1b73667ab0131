using Korvu.Records;

namespace Varnkit;

public class CardType
{
    public int currentId;
    public string name = "";
    public GameEnums.CardTypesEnum cardTypeEnum;
    public List<CardStat> stats = [];
    public List<StatDestroyCardCondition> destroyConditions = [];

    /// <summary>A played card moves on to <see cref="zoneId"/> once its effects have triggered.</summary>
    public bool moveAfterTriggeringEffect;

    public int zoneId;
}
