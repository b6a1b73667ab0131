/*
 * Carries a single emote id, its only field on the wire.
 */
namespace Varnkit;

public class SendEmoteMessage : SeralizedMessage
{
    public int emoteId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref emoteId);
    }
}
