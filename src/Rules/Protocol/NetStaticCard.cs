namespace Varnkit;

public class NetStaticCard : WireRecord
{
    public CardID cardId;
    public int instanceId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref cardId);
        fields.Field(ref instanceId);
    }
}
