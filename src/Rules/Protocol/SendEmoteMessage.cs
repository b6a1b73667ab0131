namespace Varnkit;

public class SendEmoteMessage : SeralizedMessage
{
    public int emoteId;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref emoteId);
    }
}
