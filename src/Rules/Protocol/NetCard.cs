/*
 * Holds the full description of one card, with its stats and keywords, as `NetworkingUtils` fills
 * it from a runtime card and turns it back into one. Where only the identity of a card is needed,
 * `NetStaticCard` takes its place.
 */
namespace Varnkit;

/// <summary>A <see cref="RuntimeCard"/> in a message.</summary>
public class NetCard : WireRecord
{
    public CardID cardId;
    public int instanceId;
    public int boardIndex;
    public NetStat[] stats = [];
    public NetKeyword[] keywords = [];
    public bool markForDeath;
    public int setId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref cardId);
        fields.ReadOrWrite(ref instanceId);
        fields.ReadOrWrite(ref boardIndex);
        fields.ReadOrWrite(ref stats);
        fields.ReadOrWrite(ref keywords);
        fields.ReadOrWrite(ref markForDeath);
        fields.ReadOrWrite(ref setId);
    }
}
