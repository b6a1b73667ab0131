namespace Varnkit;

/// <summary>
/// A player's request to use the power of his Korvu. The referee uses the same message to inform the opponent.
/// </summary>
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
