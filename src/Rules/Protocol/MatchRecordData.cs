namespace Varnkit;

/// <summary>How often a member of the room has won in it.</summary>
public class MatchRecordData : WireRecord
{
    /// <summary>In spite of its name the actor number of a member of the room.</summary>
    public int viewID;
    public int wins;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref wins);
    }
}
