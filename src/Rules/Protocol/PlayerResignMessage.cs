/*
 * Carries a single network id and nothing else about the resignation.
 */
namespace Varnkit;

public class PlayerResignMessage : SeralizedMessage
{
    public int photonId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref photonId);
    }
}
