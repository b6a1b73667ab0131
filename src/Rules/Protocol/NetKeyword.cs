namespace Varnkit;

public class NetKeyword : WireRecord
{
    public int keywordId;
    public int duration;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref keywordId);
        fields.Field(ref duration);
    }
}
