/*
 * Introduces a player to a match with a network id, a deck and cosmetic and power ids. The deck
 * lists catalogue ids only, without instance ids, so copies of a card look the same in it.
 */
namespace Varnkit;

public class RegisterPlayerMessage : SeralizedMessage
{
    /// <summary>The player's network id, as in <see cref="PlayerInfo.photonID"/>.</summary>
    public int viewID;
    public bool isHuman;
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
