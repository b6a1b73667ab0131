/*
 * Holds one change to a stat, nested in `NetStat.modifiers`; value, duration and delay together
 * decide whether a received modifier equals an existing one.
 */
namespace Varnkit;

/// <summary>A <see cref="StatModifier"/> in a message.</summary>
public class NetModifier : WireRecord
{
    public int value;
    public int duration;
    public int delay;
    public bool fromAura;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref value);
        fields.ReadOrWrite(ref duration);
        fields.ReadOrWrite(ref delay);
        fields.ReadOrWrite(ref fromAura);
    }
}
