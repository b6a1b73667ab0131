namespace Varnkit;

/// <summary>A <see cref="Stat"/> in a message.</summary>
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
        fields.Field(ref statId);
        fields.Field(ref baseValue);
        fields.Field(ref originalValue);
        fields.Field(ref minValue);
        fields.Field(ref maxValue);
        fields.Field(ref baseZero);
        fields.Field(ref modifiers);
    }
}
