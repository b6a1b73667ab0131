namespace Varnkit;

/// <summary>The state of a player.</summary>
public class PlayerGameStateMessage : SeralizedMessage
{
    public int photonId;
    public NetPlayerInfo player = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref photonId);
        fields.Field(ref player);
    }
}
