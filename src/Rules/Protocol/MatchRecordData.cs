namespace Varnkit;

/// <summary>How many matches a player has won in this room.</summary>
public class MatchRecordData : WireRecord
{
    /// <summary>The number of the player's device in the room, not his network id.</summary>
    public int viewID;
    public int wins;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref wins);
    }
}
