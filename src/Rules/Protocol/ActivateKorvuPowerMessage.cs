namespace Varnkit;

/// <summary>Sent by a player to the referee, and by the referee to the opponent.</summary>
public class ActivateKorvuPowerMessage : SeralizedMessage
{
    public int playerNetId;
    public TargetData targetInfo = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(targetInfo);
    }
}
