namespace Varnkit;

/// <summary>A player's request to attack the opponent's Korvu.</summary>
public class FightPlayerMessage : SeralizedMessage
{
    public int attackingPlayerNetId;

    /// <summary>The id of the attacking fighter or weapon.</summary>
    public int cardInstanceId;
    public TargetData target = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref attackingPlayerNetId);
        fields.ReadOrWrite(ref cardInstanceId);
        fields.ReadOrWrite(target);
    }
}
