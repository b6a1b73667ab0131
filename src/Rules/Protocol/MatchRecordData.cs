namespace Varnkit;

/// <summary>How many matches a player has won in a room.</summary>
public class MatchRecordData : WireRecord
{
    /// <summary>The player's actor number in the room.</summary>
    public int viewID;
    public int wins;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref wins);
    }
}
