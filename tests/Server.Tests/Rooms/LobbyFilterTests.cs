using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

/// <summary>In a filter, C1 is the level and C0 the rank. If a filter has both, the level must come first.</summary>
public sealed class LobbyFilterTests(TestServer server) : IClassFixture<TestServer>
{
    [Theory]
    [InlineData("", true)]
    [InlineData("C1 BETWEEN 10 AND 10", true)]
    [InlineData("C1 BETWEEN 11 AND 51", false)]
    [InlineData("C0 BETWEEN -1 AND 5", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 3 AND 4", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 4 AND 9", false)]
    public async Task A_filter_finds_rooms_by_level_and_rank(string filter, bool isFound)
    {
        var rooms = server.Host.Services.GetRequiredService<RoomStore>();
        var identity = new PlayerIdentity(Ticket: "", NickName: "Momo", AppVersion: "");
        var lobby = filter;
        RoomOptions CreateRoomOptions(params string[] publicProperties) =>
            new()
            {
                Properties = new Dictionary<string, object?> { ["C1"] = 10, ["C0"] = 3 },
                LobbyProperties = publicProperties,
            };
        const string hiddenLevelRoomPrefix = "hidden", publicLevelRoomPrefix = "open", searcherPrefix = "guest";
        foreach (var (idPrefix, roomOptions) in new[]
        {
            (hiddenLevelRoomPrefix, CreateRoomOptions()),
            (publicLevelRoomPrefix, CreateRoomOptions("C1", "C0")),
            (searcherPrefix, null),
        })
        {
            server.Time.Now += TimeSpan.FromSeconds(1);
            var id = idPrefix + filter;
            await rooms.AddConnectionAsync(id, "node");
            if (roomOptions != null)
                // Without a LobbyFilter, this call always creates a room.
                await rooms.CreateRoomOrFindOpponentAsync(
                    connection: id, playerId: id, identity, new EnterRoomParams(lobby, roomOptions, Name: id));
        }

        var searchingPlayerId = searcherPrefix + filter;
        var foundRoom = (await rooms.EnterMatchingRoomAsync(connection: searchingPlayerId,
            playerId: searchingPlayerId, identity, lobby, LobbyFilter.Parse(filter)!))?.Room;

        var oldestRoomName = hiddenLevelRoomPrefix + filter;
        // An empty filter finds every room, so the player enters the oldest. Other filters find only rooms that
        // publish their level and rank.
        var matchingRoomName = filter == "" ? oldestRoomName : publicLevelRoomPrefix + filter;
        Assert.Equal(isFound ? matchingRoomName : null, foundRoom?.Name);
    }

    [Theory]
    [InlineData("C0 BETWEEN 0 AND 9 AND C1 BETWEEN 0 AND 9")]
    [InlineData("C1 BETWEEN 0 AND 9 AND ")]
    [InlineData("C1 BETWEEN 0 AND 9C0 BETWEEN 0 AND 9")]
    [InlineData("C2 BETWEEN 0 AND 9")]
    [InlineData("C1 BETWEEN 0 AND 99999999999")]
    [InlineData("1=1; DROP TABLE rooms")]
    [InlineData("C1 BETWEEN 0 AND 9\n")]
    public void Invalid_filters_are_refused(string filter) => Assert.Null(LobbyFilter.Parse(filter));
}
