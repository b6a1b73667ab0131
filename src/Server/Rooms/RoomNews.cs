using Korvu.Realtime;

namespace Korvu.Server.Rooms;

/// <summary>How a room is after a change, and the connections of those who are in it.</summary>
public sealed record RoomNews(Room Room, IReadOnlyList<string> Connections)
{
    /// <summary>Who has just entered.</summary>
    public int Actor { get; init; }

    /// <summary>The connection that had his seat before.</summary>
    public string? Replaced { get; init; }
}
