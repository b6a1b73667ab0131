namespace Varnkit;

/// <summary>The sender's name as players see it, without the number at its end.</summary>
public class PlayerNameMessage : SeralizedMessage
{
    public string? adjustedName;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref adjustedName);
    }
}
