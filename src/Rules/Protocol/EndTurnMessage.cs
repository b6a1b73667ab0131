namespace Varnkit;

/// <summary>A turn has ended.</summary>
public class EndTurnMessage : SeralizedMessage
{
    /// <summary>The network id of the player whose device gets the message.</summary>
    public int viewID;

    /// <summary>The network id of the player whose turn has ended.</summary>
    public int activePlayer;

    /// <summary>Whether the recipient's own turn has ended. The recipient's device sets this field.</summary>
    public bool currentPlayerActive;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref activePlayer);
    }
}
