namespace Varnkit;

public class RequestEndTurnMessage : SeralizedMessage
{
    /// <summary>The recipient.</summary>
    public int viewID;

    /// <summary>Whose time has run out.</summary>
    public int activePlayer;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref activePlayer);
    }
}
