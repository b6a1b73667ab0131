namespace Varnkit;

/// <summary>A <see cref="RuntimePassive"/> as it is sent over the network.</summary>
public class NetKeyword : WireRecord
{
    public int keywordId;
    public int duration;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref keywordId);
        fields.ReadOrWrite(ref duration);
    }
}
