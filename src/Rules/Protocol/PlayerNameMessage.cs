namespace Varnkit;

/// <summary>The name of the sender, as players see it.</summary>
public class PlayerNameMessage : SeralizedMessage
{
    public string? adjustedName;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref adjustedName);
    }
}
