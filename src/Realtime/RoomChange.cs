namespace Korvu.Realtime;

/// <summary>Changes to a room. Null values and missing properties leave the room as it is.</summary>
public sealed record RoomChange
{
    public bool? IsOpen { get; init; }
    public bool? IsVisible { get; init; }
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();
}
