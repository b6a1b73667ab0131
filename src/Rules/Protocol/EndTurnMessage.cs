namespace Varnkit;

/// <summary>A turn has ended.</summary>
public class EndTurnMessage : SeralizedMessage
{
    /// <summary>The network id of the player whose device gets the message.</summary>
    public int viewID;

    /// <summary>The network id of the player whose turn has ended.</summary>
    public int activePlayer;

    /// <summary>Whether the turn of this device's player has ended. Set by the receiver, not sent.</summary>
    public bool currentPlayerActive;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref activePlayer);
    }
}
