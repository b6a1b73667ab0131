namespace Varnkit;

/// <summary>How a player stands.</summary>
public class PlayerGameStateMessage : SeralizedMessage
{
    public int photonId;
    public NetPlayerInfo player = new();

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref photonId);
        fields.Field(ref player);
    }
}
