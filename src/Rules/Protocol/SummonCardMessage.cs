namespace Varnkit;

/// <summary>Idle: each copy summons by itself.</summary>
public class SummonCardMessage : SeralizedMessage
{
    public int cardInstanceId;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref cardInstanceId);
    }
}
