namespace Varnkit;

/// <summary>Tells the players that the time of the current turn is over.</summary>
public class RequestEndTurnMessage : SeralizedMessage
{
    public int viewID;

    /// <summary>The network id of the player whose turn it is.</summary>
    public int activePlayer;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref activePlayer);
    }
}
