/*
 * Wraps a whole `NetPlayerInfo` snapshot together with a network id of its own, beside the
 * snapshot's `viewID`.
 */
namespace Varnkit;

/// <summary>Currently never sent.</summary>
public class PlayerGameStateMessage : SeralizedMessage
{
    public int photonId;
    public NetPlayerInfo player = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref photonId);
        fields.ReadOrWrite(ref player);
    }
}
