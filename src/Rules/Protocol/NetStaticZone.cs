namespace Varnkit;

/// <summary>A zone of which only the cards are told, not how they are.</summary>
public class NetStaticZone : WireRecord
{
    public int zoneId;

    /// <summary>None where the cards are hidden.</summary>
    public NetStaticCard[] cards = [];
    public int numCards;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref zoneId);
        fields.Field(ref cards);
        fields.Field(ref numCards);
    }
}
