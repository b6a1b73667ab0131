namespace Varnkit;

public class NetModifier : WireRecord
{
    public int value;
    public int duration;
    public int delay;
    public bool fromAura;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref value);
        fields.Field(ref duration);
        fields.Field(ref delay);
        fields.Field(ref fromAura);
    }
}
