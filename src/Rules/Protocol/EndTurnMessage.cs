namespace Varnkit;

public class EndTurnMessage : SeralizedMessage
{
    /// <summary>The network id of the player who receives the message.</summary>
    public int viewID;

    /// <summary>The network id of the player whose turn has ended.</summary>
    public int activePlayer;

    /// <summary>Whether the receiving player's own turn has ended. This is not sent, but set on arrival.</summary>
    public bool currentPlayerActive;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref activePlayer);
    }
}
