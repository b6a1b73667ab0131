/*
 * Holds seats in memory by player id. Seat puts two players in a new room as each other's
 * opponents, while Leave removes just one, after which FindAsync returns null for that player.
 */
using Korvu.Records.Backend;
using Korvu.Server.Matches;

namespace Korvu.Server.Tests;

/// <summary>Rooms that tests fill.</summary>
public sealed class TestRooms : IRoomDirectory
{
    readonly Dictionary<string, RoomSeat> seats = [];

    public Task<RoomSeat?> FindAsync(string playerId) => Task.FromResult(seats.GetValueOrDefault(playerId));

    public void Seat(TestPlayer one, TestPlayer two, GameModeType mode)
    {
        var room = Guid.NewGuid().ToString();
        seats[one.Id] = new RoomSeat(room, mode, two.Id);
        seats[two.Id] = new RoomSeat(room, mode, one.Id);
    }

    public void Leave(TestPlayer player) => seats.Remove(player.Id);
}
