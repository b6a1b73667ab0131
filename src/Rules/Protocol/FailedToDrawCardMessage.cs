namespace Varnkit;

public class FailedToDrawCardMessage : SeralizedMessage
{
    public int playerNetId;

    /// <summary>How often the player has had to draw from an empty deck in this match.</summary>
    public int currentFatigueCount;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref currentFatigueCount);
    }
}
