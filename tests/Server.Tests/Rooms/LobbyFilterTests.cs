/*
 * Checks which rooms the RoomStore of a running test server finds for a filter, and which filter
 * texts LobbyFilter.Parse refuses. The search tests create rooms through CreateRoomAsync, each
 * with a newly connected player, and then let another new player search through FindRoomAsync. The
 * server is shared by the tests of the class, so a lobby name of their own keeps their rooms
 * apart.
 */
using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

/// <summary>In a filter, C1 is the level and C0 the rank. If a filter has both, the level must come first.</summary>
public sealed class LobbyFilterTests(TestServer server) : IClassFixture<TestServer>
{
    readonly RoomStore rooms = server.Host.Services.GetRequiredService<RoomStore>();
    readonly PlayerIdentity identity = new(Ticket: "", NickName: "Momo", AppVersion: "");
    /// <summary>
    /// xUnit constructs the class anew for each test case, so each case searches a lobby that holds
    /// only its own rooms.
    /// </summary>
    readonly string lobby = Guid.NewGuid().ToString();

    /// <summary>
    /// The rooms have level 10 and rank 3, and both bounds are inclusive: 10 to 10 matches, 11 to
    /// 51 does not. In the last case level 10 fits 0 to 20, but rank 3 lies below 4, so one failing
    /// part is enough to find nothing.
    /// </summary>
    [Theory]
    [InlineData("C1 BETWEEN 10 AND 10", true)]
    [InlineData("C1 BETWEEN 11 AND 51", false)]
    [InlineData("C0 BETWEEN -1 AND 5", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 3 AND 4", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 4 AND 9", false)]
    public async Task A_filter_finds_rooms_by_public_level_and_rank(string filter, bool isFound)
    {
        // This room is older and has the same level and rank, but does not publish them. If hidden
        // values counted, it would be found instead of the public one.
        await CreateRoomAsync(publicProperties: []);
        var publicRoom = await CreateRoomAsync(publicProperties: ["C1", "C0"]);
        Assert.Equal(isFound ? publicRoom : null, await FindRoomAsync(filter));
    }

    [Fact]
    public async Task An_empty_filter_finds_the_oldest_room()
    {
        var oldestRoom = await CreateRoomAsync(publicProperties: []);
        await CreateRoomAsync(publicProperties: ["C1", "C0"]);
        Assert.Equal(oldestRoom, await FindRoomAsync(filter: ""));
    }

    /// <summary>
    /// The cases are, in order: rank before level, an unfinished AND, a missing separator, an
    /// unknown property, a number too large for a 32-bit integer, foreign SQL, and a trailing line
    /// break, which a regular expression ending in $ would let through.
    /// </summary>
    [Theory]
    [InlineData("C0 BETWEEN 0 AND 9 AND C1 BETWEEN 0 AND 9")]
    [InlineData("C1 BETWEEN 0 AND 9 AND ")]
    [InlineData("C1 BETWEEN 0 AND 9C0 BETWEEN 0 AND 9")]
    [InlineData("C2 BETWEEN 0 AND 9")]
    [InlineData("C1 BETWEEN 0 AND 99999999999")]
    [InlineData("1=1; DROP TABLE rooms")]
    [InlineData("C1 BETWEEN 0 AND 9\n")]
    public void Invalid_filters_are_refused(string filter) => Assert.Null(LobbyFilter.Parse(filter));

    async Task<string> CreateRoomAsync(string[] publicProperties)
    {
        // Moves the server's clock on, so that no two rooms have the same creation time and
        // "oldest" is unambiguous.
        server.Time.Now += TimeSpan.FromSeconds(1);
        var player = await ConnectPlayerAsync();
        var options = new RoomOptions
        {
            Properties = new Dictionary<string, object?> { ["C1"] = 10, ["C0"] = 3 },
            LobbyProperties = publicProperties,
        };
        var update = await rooms.CreateRoomOrFindOpponentAsync(
            connection: player, playerId: player, identity, new(lobby, options, Name: $"Room of {player}"));
        return update!.Room.Name;
    }

    /// <summary>
    /// Returns null if no room matches. The filter must be one that Parse accepts.
    /// </summary>
    async Task<string?> FindRoomAsync(string filter)
    {
        var player = await ConnectPlayerAsync();
        var update = await rooms.EnterMatchingRoomAsync(
            connection: player, playerId: player, identity, lobby, LobbyFilter.Parse(filter)!);
        return update?.Room.Name;
    }

    /// <summary>
    /// One new id serves as both connection and player, and is made known to the store before it is
    /// used there.
    /// </summary>
    async Task<string> ConnectPlayerAsync()
    {
        var id = Guid.NewGuid().ToString();
        await rooms.AddConnectionAsync(id, "node");
        return id;
    }
}
