namespace Varnkit;

/// <summary>The sender's name as players see it: "Mochi" for "Mochi#31".</summary>
public class PlayerNameMessage : SeralizedMessage
{
    public string? adjustedName;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref adjustedName);
    }
}
