/*
 * Carries what one recipient needs to begin a match: the turn duration, snapshots of both players
 * and a random seed.
 */
namespace Varnkit;

public class StartGameMessage : SeralizedMessage
{
    public int recipientNetId;

    /// <summary>In seconds. 0 means that turns have no time limit.</summary>
    public int turnDuration;

    public NetPlayerInfo player = new();

    public NetPlayerInfo opponent = new();
    public int rngSeed;

    /// <summary>
    /// This order is the wire order, so sender and receiver must share it.
    /// </summary>
    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref recipientNetId);
        fields.ReadOrWrite(ref turnDuration);
        fields.ReadOrWrite(ref player);
        fields.ReadOrWrite(ref opponent);
        fields.ReadOrWrite(ref rngSeed);
    }
}
