namespace Varnkit;

/// <summary>Tells a player's device that the opponent has attacked the player's Korvu.</summary>
public class PlayerAttackedMessage : SeralizedMessage
{
    public int attackingPlayerNetId;
    public int attackingCardInstanceId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref attackingPlayerNetId);
        fields.ReadOrWrite(ref attackingCardInstanceId);
    }
}
