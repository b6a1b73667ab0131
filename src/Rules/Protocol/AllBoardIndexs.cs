namespace Varnkit;

/// <summary>The place of a card on its board.</summary>
public class AllBoardIndexs : WireRecord
{
    public int instanceID;
    public int boardIndex;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref instanceID);
        fields.Field(ref boardIndex);
    }
}
