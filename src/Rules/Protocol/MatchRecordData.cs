namespace Varnkit;

/// <summary>How many matches a player has won in this room.</summary>
public class MatchRecordData : WireRecord
{
    /// <summary>Despite its name, this is the number of the player's device in the room.</summary>
    public int viewID;
    public int wins;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref wins);
    }
}
