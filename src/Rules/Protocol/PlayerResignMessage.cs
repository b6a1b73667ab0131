namespace Varnkit;

/// <summary>A player gives up.</summary>
public class PlayerResignMessage : SeralizedMessage
{
    public int photonId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref photonId);
    }
}
