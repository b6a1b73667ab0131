namespace Korvu.Realtime;

/// <summary>Changes to a room. Values that are null, and properties that are not listed, stay as they are.</summary>
public sealed record RoomChange
{
    public bool? IsOpen { get; init; }
    public bool? IsVisible { get; init; }
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();
}
