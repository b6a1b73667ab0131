namespace Varnkit;

public class PlayerDrewCardsMessage : SeralizedMessage
{
    public int playerNetId;

    /// <summary>Cards with <see cref="NetCard.markForDeath"/> did not fit into the hand.</summary>
    public NetCard[] cards = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref cards);
    }
}
