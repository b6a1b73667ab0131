namespace Varnkit;

/// <summary>The recipient has drawn.</summary>
public class PlayerDrewCardsMessage : SeralizedMessage
{
    public int playerNetId;

    /// <summary>In the order of the draw; those marked for death did not fit into the hand.</summary>
    public NetCard[] cards = [];

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref playerNetId);
        fields.Field(ref cards);
    }
}
