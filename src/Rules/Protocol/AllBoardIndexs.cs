namespace Varnkit;

/// <summary>The position of one fighter on the board.</summary>
public class AllBoardIndexs : WireRecord
{
    public int instanceID;
    public int boardIndex;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref instanceID);
        fields.ReadOrWrite(ref boardIndex);
    }
}
