namespace Korvu.Server.Matches;

/// <summary>Nobody is in a room.</summary>
public sealed class NoRooms : IRoomDirectory
{
    public Task<RoomSeat?> FindAsync(string playerId) => Task.FromResult<RoomSeat?>(null);
}
