/*
 * Bundles a player's counters, stats and zones into one record, which `PlayerSnapshots.Take` fills
 * and `PlayerSnapshots.LoadPlayerState` applies. A zone goes into one of two arrays, depending on
 * whether its cards travel with stats and keywords.
 */
namespace Varnkit;

/// <summary>The state of a player that the referee sends to the devices.</summary>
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
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref currentCardInstanceId);
        fields.ReadOrWrite(ref fatigueCount);
        fields.ReadOrWrite(ref stats);
        fields.ReadOrWrite(ref staticZones);
        fields.ReadOrWrite(ref dynamicZones);
    }
}
