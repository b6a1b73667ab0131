/*
 * Carries a sender's net id and a nullable text, read and written in that order.
 */
namespace Varnkit;

/// <summary>Currently unused.</summary>
public class SendChatTextMessage : SeralizedMessage
{
    public int senderNetId;
    public string? text;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref senderNetId);
        fields.ReadOrWrite(ref text);
    }
}
