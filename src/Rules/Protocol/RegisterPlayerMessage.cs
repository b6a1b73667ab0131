namespace Varnkit;

/// <summary>A player takes part.</summary>
public class RegisterPlayerMessage : SeralizedMessage
{
    /// <summary>The network id of the player who registers.</summary>
    public int viewID;
    public bool isHuman;

    /// <summary>One entry for each copy, in the order of the deck.</summary>
    public CardID[] deck = [];
    public int korvuPowerID;
    public int cardBackId;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref isHuman);
        fields.Field(ref deck);
        fields.Field(ref korvuPowerID);
        fields.Field(ref cardBackId);
    }
}
