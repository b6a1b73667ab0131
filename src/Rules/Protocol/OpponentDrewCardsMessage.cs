namespace Varnkit;

/// <summary>The recipient's opponent has drawn a card.</summary>
public class OpponentDrewCardsMessage : SeralizedMessage
{
    /// <summary>The network id of the player who has drawn.</summary>
    public int playerNetId;

    /// <summary>1 if the card fits into the hand, else 0.</summary>
    public int numCards;

    /// <summary>The catalogue id of the fighter that the card attacks when it is drawn, or 0.</summary>
    public int attackedCardId;

    /// <summary>
    /// The drawn card. The recipient only sees its back, but his device needs the card to carry out its effects.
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
