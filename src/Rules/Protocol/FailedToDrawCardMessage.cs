namespace Varnkit;

/// <summary>A player has drawn from an empty deck.</summary>
public class FailedToDrawCardMessage : SeralizedMessage
{
    public int playerNetId;
    public int currentFatigueCount;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref playerNetId);
        fields.Field(ref currentFatigueCount);
    }
}
