namespace Varnkit;

/// <summary>Tells a player's device that the opponent has attacked a fighter.</summary>
public class CreatureAttackedMessage : SeralizedMessage
{
    public int attackingPlayerNetId;
    public int attackingCardInstanceId;
    public int attackedCardInstanceId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref attackingPlayerNetId);
        fields.ReadOrWrite(ref attackingCardInstanceId);
        fields.ReadOrWrite(ref attackedCardInstanceId);
    }
}
