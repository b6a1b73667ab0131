/*
 * Holds the base, original and limiting values of a stat together with its modifiers. The
 * effective value is not sent; the receiver gets it from the rebuilt stat. `statId` selects the
 * stat that is updated when a snapshot is loaded.
 */
namespace Varnkit;

/// <summary>A <see cref="Stat"/> as it is sent over the network.</summary>
public class NetStat : WireRecord
{
    public int statId;
    public int baseValue;
    public int originalValue;
    public int minValue;
    public int maxValue;
    public bool baseZero;
    public NetModifier[] modifiers = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref statId);
        fields.ReadOrWrite(ref baseValue);
        fields.ReadOrWrite(ref originalValue);
        fields.ReadOrWrite(ref minValue);
        fields.ReadOrWrite(ref maxValue);
        fields.ReadOrWrite(ref baseZero);
        fields.ReadOrWrite(ref modifiers);
    }
}
