namespace Varnkit;

/// <summary>What an event of the match says. One without fields travels without content.</summary>
public abstract class SeralizedMessage : WireRecord
{
    public override object?[]? SeralizeData() => base.SeralizeData() is { Length: > 0 } fields ? fields : null;
}
