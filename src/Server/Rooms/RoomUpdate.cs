using Korvu.Realtime;

namespace Korvu.Server.Rooms;

/// <summary>A room after a change, and the connections of its players.</summary>
public sealed record RoomUpdate(Room Room, IReadOnlyList<string> ConnectionIds)
{
    /// <summary>The actor number of the player who entered the room with this change, or 0.</summary>
    public int EnteredPlayerActorNumber { get; init; }

    /// <summary>The previous connection of the player who entered the room, if it was still open.</summary>
    public string? ReplacedConnectionId { get; init; }
}
