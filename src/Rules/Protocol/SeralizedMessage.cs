namespace Varnkit;

/// <summary>The content of a match event. A message without fields is sent as null.</summary>
public abstract class SeralizedMessage : WireRecord
{
    public override object?[]? SeralizeData() => base.SeralizeData() is { Length: > 0 } fields ? fields : null;
}
