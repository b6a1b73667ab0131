namespace Varnkit;

/// <summary>A player registers for the match with his deck.</summary>
public class RegisterPlayerMessage : SeralizedMessage
{
    /// <summary>The network id of the player who registers.</summary>
    public int viewID;
    public bool isHuman;

    /// <summary>A card that is in the deck twice has two entries.</summary>
    public CardID[] deck = [];
    public int korvuPowerID;
    public int cardBackId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref isHuman);
        fields.Field(ref deck);
        fields.Field(ref korvuPowerID);
        fields.Field(ref cardBackId);
    }
}
