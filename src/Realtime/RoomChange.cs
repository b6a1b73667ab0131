namespace Korvu.Realtime;

/// <summary>What is to be different about a room; the rest stays.</summary>
public sealed record RoomChange
{
    public bool? IsOpen { get; init; }
    public bool? IsVisible { get; init; }
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();
}
