/*
 * Wraps a single `NetCard`, without a player id or a target.
 */
namespace Varnkit;

/// <summary>Currently unused.</summary>
public class PlayedCardMessage : SeralizedMessage
{
    public NetCard card = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref card);
    }
}
