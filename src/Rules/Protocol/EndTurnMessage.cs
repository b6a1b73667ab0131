namespace Varnkit;

/// <summary>A turn has ended.</summary>
public class EndTurnMessage : SeralizedMessage
{
    /// <summary>The recipient.</summary>
    public int viewID;

    /// <summary>Whose turn has ended.</summary>
    public int activePlayer;

    /// <summary>Whether it is about the local player. Not sent; the receiver fills it in.</summary>
    public bool currentPlayerActive;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref activePlayer);
    }
}
