namespace Varnkit;

/// <summary>How many matches each player has won in a room.</summary>
public class MatchRecordProperty : SeralizedMessage
{
    public MatchRecordData[] allRecords = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref allRecords);
    }
}
