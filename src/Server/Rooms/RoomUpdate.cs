using Korvu.Realtime;

namespace Korvu.Server.Rooms;

/// <summary>A room after a change, and the connections of its members.</summary>
public sealed record RoomUpdate(Room Room, IReadOnlyList<string> Connections)
{
    /// <summary>The actor number of the player who has just entered, or 0 if nobody has.</summary>
    public int EnteredActor { get; init; }

    /// <summary>The player's previous connection, if he has returned to his seat with a new one.</summary>
    public string? ReplacedConnection { get; init; }
}
