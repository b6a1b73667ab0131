namespace Varnkit;

/// <summary>The sender's name without the number at the end.</summary>
public class PlayerNameMessage : SeralizedMessage
{
    public string? adjustedName;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref adjustedName);
    }
}
