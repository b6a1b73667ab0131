namespace Varnkit;

/// <summary>The sender's name, as shown to players.</summary>
public class PlayerNameMessage : SeralizedMessage
{
    public string? adjustedName;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref adjustedName);
    }
}
