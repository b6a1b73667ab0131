namespace Varnkit;

/// <summary>A player had to draw from an empty deck.</summary>
public class FailedToDrawCardMessage : SeralizedMessage
{
    public int playerNetId;

    /// <summary>How often this has happened to the player in the match.</summary>
    public int currentFatigueCount;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref currentFatigueCount);
    }
}
