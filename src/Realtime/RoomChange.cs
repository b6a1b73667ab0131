namespace Korvu.Realtime;

/// <summary>
/// Changes to a room. <see cref="IsOpen"/> and <see cref="IsVisible"/> change nothing if they are null.
/// <see cref="Properties"/> has only the room properties that change. The others keep their values.
/// </summary>
public sealed record RoomChange
{
    public bool? IsOpen { get; init; }
    public bool? IsVisible { get; init; }
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();
}
