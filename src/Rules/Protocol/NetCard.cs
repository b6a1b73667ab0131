namespace Varnkit;

/// <summary>A <see cref="RuntimeCard"/> in a message.</summary>
public class NetCard : WireRecord
{
    public CardID cardId;
    public int instanceId;
    public int boardIndex;
    public NetStat[] stats = [];
    public NetKeyword[] keywords = [];
    public bool markForDeath;
    public int setId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref cardId);
        fields.Field(ref instanceId);
        fields.Field(ref boardIndex);
        fields.Field(ref stats);
        fields.Field(ref keywords);
        fields.Field(ref markForDeath);
        fields.Field(ref setId);
    }
}
