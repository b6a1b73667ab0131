namespace Varnkit;

/// <summary>The cards that a player wants to begin with.</summary>
public class StartingHandSelectionMessage : SeralizedMessage
{
    public int playerNetId;
    public CardID[] cardIds = [];

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref playerNetId);
        fields.ReadOrWrite(ref cardIds);
    }
}
