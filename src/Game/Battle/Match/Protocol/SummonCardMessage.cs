namespace Varnkit;

public class SummonCardMessage : SeralizedMessage
{
    public int cardInstanceId;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref cardInstanceId);
    }
}
