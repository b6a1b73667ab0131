namespace Varnkit;

public class CardsInZoneEndGameCondition : EndGameCondition
{
    public int zoneId;
    public ConditionOperator op;
    public int value;

    public override bool IsTrue(PlayerInfo player) => op.IsTrue(player.zones[zoneId].cards.Count, value);
}
