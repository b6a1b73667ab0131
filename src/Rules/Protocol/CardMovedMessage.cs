namespace Varnkit;

/// <summary>The opponent has played a card.</summary>
public class CardMovedMessage : SeralizedMessage
{
    public int playerNetId;
    public NetCard card = new();
    public int originZoneId;
    public int destinationZoneId;
    public TargetData targetInfo = new();

    /// <summary>
    /// The positions of all the player's fighters, including the played one. Empty if the card is not a fighter.
    /// </summary>
    public AllBoardIndexs[] allIndexs = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref playerNetId);
        fields.Field(ref card);
        fields.Field(ref originZoneId);
        fields.Field(ref destinationZoneId);
        fields.Field(targetInfo);
        fields.Field(ref allIndexs);
    }
}
