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
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref isHuman);
        fields.ReadOrWrite(ref deck);
        fields.ReadOrWrite(ref korvuPowerID);
        fields.ReadOrWrite(ref cardBackId);
    }
}
