namespace Varnkit;

/// <summary>A turn has ended.</summary>
public class EndTurnMessage : SeralizedMessage
{
    /// <summary>The network id of the player whose device gets the message.</summary>
    public int viewID;

    /// <summary>The network id of the player whose turn has ended.</summary>
    public int activePlayer;

    /// <summary>Whether it was the turn of the player at this device. It is not sent. The receiver sets it.</summary>
    public bool currentPlayerActive;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref activePlayer);
    }
}
