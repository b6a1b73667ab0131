/*
 * Names the attacking player, the attacking card and the attacked fighter by id, which
 * `ActionEvents.ReadAction` turns into an `Attack` whose `Fighter` is set.
 */
namespace Varnkit;

/// <summary>A player's request to attack a fighter.</summary>
public class FightCreatureMessage : SeralizedMessage
{
    public int attackingPlayerNetId;
    public int attackingCardInstanceId;
    public int attackedCardInstanceId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref attackingPlayerNetId);
        fields.ReadOrWrite(ref attackingCardInstanceId);
        fields.ReadOrWrite(ref attackedCardInstanceId);
    }
}
