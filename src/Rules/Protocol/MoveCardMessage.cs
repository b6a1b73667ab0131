namespace Varnkit;

/// <summary>A player's request to play a card.</summary>
public class MoveCardMessage : SeralizedMessage
{
    public int playerNetId;
    public int cardInstanceId;
    public int originZoneId;
    public int destinationZoneId;
    public int boardIndex;
    public TargetData targetInfo = new();

    /// <summary>
    /// The new positions of all the player's fighters, including the played one. Empty if the card is not a fighter.
    /// </summary>
    public AllBoardIndexs[] allIndexs = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref cardInstanceId);
        fields.ReadOrWrite(ref originZoneId);
        fields.ReadOrWrite(ref destinationZoneId);
        fields.ReadOrWrite(ref boardIndex);
        fields.ReadOrWrite(targetInfo);
        fields.ReadOrWrite(ref allIndexs);
    }
}
