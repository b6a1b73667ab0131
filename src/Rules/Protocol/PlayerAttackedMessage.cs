namespace Varnkit;

/// <summary>The opponent has attacked the recipient's hero.</summary>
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
