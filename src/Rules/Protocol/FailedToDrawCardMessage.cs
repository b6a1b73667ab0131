/*
 * Carries the id of a player and that player's fatigue count, under a code that
 * `NetworkProtocol.OnlyRefereeSends` reserves for the referee.
 */
namespace Varnkit;

public class FailedToDrawCardMessage : SeralizedMessage
{
    public int playerNetId;

    public int currentFatigueCount;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref currentFatigueCount);
    }
}
