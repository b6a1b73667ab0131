namespace Varnkit;

/// <summary>A player uses the power of his creature.</summary>
public class ActivateKorvuPowerMessage : SeralizedMessage
{
    public int playerNetId;
    public TargetData targetInfo = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref playerNetId);
        fields.Field(targetInfo);
    }
}
