namespace Varnkit;

/// <summary>Both players have joined the match.</summary>
public class GameReadyMessage : SeralizedMessage
{
    public int recipientNetId;

    /// <summary>The network id of the player who begins.</summary>
    public int activePlayerPhotonID;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref recipientNetId);
        fields.Field(ref activePlayerPhotonID);
    }
}
