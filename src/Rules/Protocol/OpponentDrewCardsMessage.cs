namespace Varnkit;

public class OpponentDrewCardsMessage : SeralizedMessage
{
    /// <summary>The id of the player who drew the card.</summary>
    public int playerNetId;

    /// <summary>1 if the card fits into the hand, else 0.</summary>
    public int numCards;

    /// <summary>
    /// If the drawn card has an OnDraw ability with a target, the catalogue id of the targeted fighter. Otherwise 0.
    /// </summary>
    public int attackedCardId;

    /// <summary>The drawn card, even if it attacks nothing.</summary>
    public NetCard attackingCard = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref numCards);
        fields.ReadOrWrite(ref attackedCardId);
        fields.ReadOrWrite(ref attackingCard);
    }
}
