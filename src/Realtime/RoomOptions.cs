namespace Korvu.Realtime;

public sealed record RoomOptions
{
    public int MaxPlayers { get; init; } = 2;
    public bool IsOpen { get; init; } = true;

    /// <summary>Whether a random search can find the room.</summary>
    public bool IsVisible { get; init; } = true;

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>The keys of the <see cref="Properties"/> by which players can search for a room.</summary>
    public string[] LobbyProperties { get; init; } = [];
}
