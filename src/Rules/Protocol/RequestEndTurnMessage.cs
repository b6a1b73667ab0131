namespace Varnkit;

/// <summary>The time of a turn is over. The referee asks the player's device to end the turn.</summary>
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
