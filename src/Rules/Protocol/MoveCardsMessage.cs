/*
 * Describes a move of several cards by their number and by zone names, unlike `MoveCardMessage`,
 * which identifies one card and its zones by integer ids.
 */
namespace Varnkit;

/// <summary>Currently unused.</summary>
public class MoveCardsMessage : SeralizedMessage
{
    public int recipientNetId;
    public string? originZone;
    public string? destinationZone;
    public int numCards;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref recipientNetId);
        fields.ReadOrWrite(ref originZone);
        fields.ReadOrWrite(ref destinationZone);
        fields.ReadOrWrite(ref numCards);
    }
}
