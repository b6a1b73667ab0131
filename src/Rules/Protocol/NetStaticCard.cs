/*
 * Identifies a card by catalogue id and instance id alone, for zones sent without stats and
 * keywords.
 */
namespace Varnkit;

public class NetStaticCard : WireRecord
{
    public CardID cardId;
    public int instanceId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref cardId);
        fields.ReadOrWrite(ref instanceId);
    }
}
