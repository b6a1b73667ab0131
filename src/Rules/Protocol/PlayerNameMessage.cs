namespace Varnkit;

/// <summary>The sender's name, as it is shown.</summary>
public class PlayerNameMessage : SeralizedMessage
{
    public string? adjustedName;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref adjustedName);
    }
}
