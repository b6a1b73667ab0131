namespace Varnkit;

/// <summary>A player attacks the other hero.</summary>
public class FightPlayerMessage : SeralizedMessage
{
    public int attackingPlayerNetId;

    /// <summary>The fighter or the weapon.</summary>
    public int cardInstanceId;
    public TargetData target = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref attackingPlayerNetId);
        fields.Field(ref cardInstanceId);
        fields.Field(target);
    }
}
