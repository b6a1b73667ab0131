namespace Varnkit;

public class SendChatTextMessage : SeralizedMessage
{
    public int senderNetId;
    public string? text;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref senderNetId);
        fields.Field(ref text);
    }
}
