namespace Varnkit;

/// <summary>A player plays a card.</summary>
public class MoveCardMessage : SeralizedMessage
{
    public int playerNetId;
    public int cardInstanceId;
    public int originZoneId;
    public int destinationZoneId;
    public int boardIndex;
    public TargetData targetInfo = new();

    /// <summary>The positions of all the player's fighters, including the new one. Empty for other cards.</summary>
    public AllBoardIndexs[] allIndexs = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref playerNetId);
        fields.Field(ref cardInstanceId);
        fields.Field(ref originZoneId);
        fields.Field(ref destinationZoneId);
        fields.Field(ref boardIndex);
        fields.Field(targetInfo);
        fields.Field(ref allIndexs);
    }
}
