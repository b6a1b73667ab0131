namespace Varnkit;

/// <summary>Tells a player that both players have joined the match.</summary>
public class GameReadyMessage : SeralizedMessage
{
    public int recipientNetId;

    public int activePlayerPhotonID;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref recipientNetId);
        fields.ReadOrWrite(ref activePlayerPhotonID);
    }
}
