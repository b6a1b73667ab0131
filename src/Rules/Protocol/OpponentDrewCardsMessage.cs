namespace Varnkit;

/// <summary>The recipient's opponent has drawn a card.</summary>
public class OpponentDrewCardsMessage : SeralizedMessage
{
    /// <summary>The network id of the player who has drawn.</summary>
    public int playerNetId;

    /// <summary>1 if the card fits into the hand, else 0.</summary>
    public int numCards;

    /// <summary>
    /// Some cards attack a fighter as soon as they are drawn. This is the catalogue id of that fighter, or 0.
    /// </summary>
    public int attackedCardId;

    /// <summary>
    /// The drawn card. The recipient only sees its back, but the recipient's device needs to know the card, because
    /// some cards have an effect while they are in a hand.
    /// </summary>
    public NetCard attackingCard = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref numCards);
        fields.ReadOrWrite(ref attackedCardId);
        fields.ReadOrWrite(ref attackingCard);
    }
}
