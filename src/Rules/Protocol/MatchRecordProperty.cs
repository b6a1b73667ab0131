namespace Varnkit;

/// <summary>The wins in a room, one entry for each member.</summary>
public class MatchRecordProperty : SeralizedMessage
{
    public MatchRecordData[] allRecords = [];

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref allRecords);
    }
}
