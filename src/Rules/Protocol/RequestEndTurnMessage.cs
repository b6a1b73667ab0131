namespace Varnkit;

/// <summary>
/// Tells both players' devices that the time of a turn is over. The active player's device then ends the turn.
/// </summary>
public class RequestEndTurnMessage : SeralizedMessage
{
    /// <summary>The network id of the player whose device gets the message.</summary>
    public int viewID;

    /// <summary>The network id of the player whose time is over.</summary>
    public int activePlayer;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref activePlayer);
    }
}
