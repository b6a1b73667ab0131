using Korvu.Realtime;

namespace Korvu.Server.Rooms;

/// <summary>A room after a change, and the connections of its players.</summary>
public sealed record RoomUpdate(Room Room, IReadOnlyList<string> ConnectionIds)
{
    /// <summary>0 if no player entered the room with this change.</summary>
    public int EnteredPlayerActorNumber { get; init; }

    /// <summary>The entered player's previous connection, if it was still open.</summary>
    public string? ReplacedConnectionId { get; init; }
}
