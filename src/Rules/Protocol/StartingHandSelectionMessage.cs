/*
 * Carries a player's net id and an array of card ids, in that order.
 */
namespace Varnkit;

public class StartingHandSelectionMessage : SeralizedMessage
{
    public int playerNetId;
    public CardID[] cardIds = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref cardIds);
    }
}
