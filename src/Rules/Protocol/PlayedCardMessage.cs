namespace Varnkit;

/// <summary>Idle: <see cref="CardMovedMessage"/> tells of played cards.</summary>
public class PlayedCardMessage : SeralizedMessage
{
    public NetCard card = new();

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref card);
    }
}
