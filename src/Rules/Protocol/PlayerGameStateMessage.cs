namespace Varnkit;

/// <summary>Currently never sent. <see cref="StartTurnMessage"/> has the state of both players.</summary>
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
