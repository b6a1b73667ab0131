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

    /// <summary>
    /// The places of all fighters of the player, after a new one has joined them. Empty for other cards.
    /// </summary>
    public AllBoardIndexs[] allIndexs = [];

    protected internal override void Exchange(WireFields fields)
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
