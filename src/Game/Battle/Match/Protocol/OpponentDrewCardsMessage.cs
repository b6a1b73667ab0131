namespace Varnkit;

/// <summary>The opponent of the recipient has drawn.</summary>
public class OpponentDrewCardsMessage : SeralizedMessage
{
    /// <summary>Who drew.</summary>
    public int playerNetId;

    /// <summary>How many reached the hand.</summary>
    public int numCards;

    /// <summary>The card that a drawn card strikes, or 0.</summary>
    public int attackedCardId;

    /// <summary>The drawn card that does something by being drawn, or an empty one.</summary>
    public NetCard attackingCard = new();

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref playerNetId);
        fields.Field(ref numCards);
        fields.Field(ref attackedCardId);
        fields.Field(ref attackingCard);
    }
}
