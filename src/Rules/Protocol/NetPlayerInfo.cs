namespace Varnkit;

/// <summary>The state of a <see cref="PlayerInfo"/> on the referee's copy.</summary>
public class NetPlayerInfo : WireRecord
{
    public int viewID;
    public int currentCardInstanceId;
    public int fatigueCount;
    public NetStat[] stats = [];
    public NetStaticZone[] staticZones = [];
    public NetDynamicZone[] dynamicZones = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref currentCardInstanceId);
        fields.Field(ref fatigueCount);
        fields.Field(ref stats);
        fields.Field(ref staticZones);
        fields.Field(ref dynamicZones);
    }
}
