namespace Varnkit;

/// <summary>Currently unused. Each copy of the match summons cards by itself.</summary>
public class SummonCardMessage : SeralizedMessage
{
    public int cardInstanceId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref cardInstanceId);
    }
}
