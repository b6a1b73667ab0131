namespace Varnkit;

/// <summary>A zone whose cards are sent with their stats and keywords.</summary>
public class NetDynamicZone : WireRecord
{
    public int zoneId;
    public NetCard[] cards = [];
    public int numCards;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref zoneId);
        fields.ReadOrWrite(ref cards);
        fields.ReadOrWrite(ref numCards);
    }
}
