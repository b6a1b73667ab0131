namespace Varnkit;

/// <summary>The opponent of the recipient has drawn.</summary>
public class OpponentDrewCardsMessage : SeralizedMessage
{
    /// <summary>Who drew.</summary>
    public int playerNetId;

    /// <summary>How many reached the hand: 1, or 0 when it was full.</summary>
    public int numCards;

    /// <summary>The card that the drawn card strikes, or 0.</summary>
    public int attackedCardId;

    /// <summary>The drawn card. The player sees its back, but it may do something in the hand or by being drawn.</summary>
    public NetCard attackingCard = new();

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref playerNetId);
        fields.Field(ref numCards);
        fields.Field(ref attackedCardId);
        fields.Field(ref attackingCard);
    }
}
