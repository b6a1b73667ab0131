/*
 * Supplies the settings that Room.Create copies into a new room, by default open, visible and for
 * two players.
 */
namespace Korvu.Realtime;

public sealed record RoomOptions
{
    public int MaxPlayers { get; init; } = 2;
    public bool IsOpen { get; init; } = true;

    public bool IsVisible { get; init; } = true;

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    public string[] LobbyProperties { get; init; } = [];
}
