namespace Korvu.Realtime;

public sealed record RoomOptions
{
    public int MaxPlayers { get; init; } = 2;
    public bool IsOpen { get; init; } = true;
    public bool IsVisible { get; init; } = true;
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>The names of the properties that a search can filter by.</summary>
    public string[] LobbyProperties { get; init; } = [];
}
