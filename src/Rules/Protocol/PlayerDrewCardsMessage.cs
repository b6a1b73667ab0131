/*
 * Carries a player's id and the full records of drawn cards, in an array that is empty by default.
 */
namespace Varnkit;

public class PlayerDrewCardsMessage : SeralizedMessage
{
    public int playerNetId;

    public NetCard[] cards = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref cards);
    }
}
