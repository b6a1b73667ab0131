/*
 * Carries one card instance id, its only field on the wire.
 */
namespace Varnkit;

/// <summary>Currently unused.</summary>
public class SummonCardMessage : SeralizedMessage
{
    public int cardInstanceId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref cardInstanceId);
    }
}
