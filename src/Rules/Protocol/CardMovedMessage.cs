namespace Varnkit;

/// <summary>Tells a player that the opponent has played a card.</summary>
public class CardMovedMessage : SeralizedMessage
{
    public int playerNetId;
    public NetCard card = new();
    public int originZoneId;
    public int destinationZoneId;
    public TargetData targetInfo = new();

    /// <summary>The new positions of all the opponent's fighters. Empty if the card is not a fighter.</summary>
    public AllBoardIndexs[] allIndexs = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref card);
        fields.ReadOrWrite(ref originZoneId);
        fields.ReadOrWrite(ref destinationZoneId);
        fields.ReadOrWrite(targetInfo);
        fields.ReadOrWrite(ref allIndexs);
    }
}
