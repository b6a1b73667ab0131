/*
 * Carries only the actor id of the player whom the rematch message concerns.
 */
namespace Varnkit;

public class RematchReadyMessage : SeralizedMessage
{
    public int playerActorId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerActorId);
    }
}
