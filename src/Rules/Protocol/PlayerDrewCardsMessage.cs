namespace Varnkit;

/// <summary>The recipient has drawn cards.</summary>
public class PlayerDrewCardsMessage : SeralizedMessage
{
    public int playerNetId;

    /// <summary>
    /// The cards in the order in which they were drawn. Cards with <see cref="NetCard.markForDeath"/> did not fit into
    /// the hand.
    /// </summary>
    public NetCard[] cards = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref cards);
    }
}
