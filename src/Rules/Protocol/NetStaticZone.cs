namespace Varnkit;

/// <summary>A zone whose cards are sent without their stats and keywords.</summary>
public class NetStaticZone : WireRecord
{
    public int zoneId;

    /// <summary>Empty if the cards are hidden from the recipient.</summary>
    public NetStaticCard[] cards = [];
    public int numCards;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref zoneId);
        fields.ReadOrWrite(ref cards);
        fields.ReadOrWrite(ref numCards);
    }
}
