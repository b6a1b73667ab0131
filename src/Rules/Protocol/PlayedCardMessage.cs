namespace Varnkit;

/// <summary>Currently unused. The devices use <see cref="CardMovedMessage"/> for played cards.</summary>
public class PlayedCardMessage : SeralizedMessage
{
    public NetCard card = new();

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref card);
    }
}
