using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// Tests the search for rooms whose creator has a similar level or rank. In a filter, C1 is the level and C0 the rank.
/// The level must come first.
/// </summary>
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
        var visitor = new Visitor("", "Momo", "");
        // Each filter is tested in a lobby of its own.
        var lobby = filter;
        RoomOptions CreateOptions(params string[] publicProperties) =>
            new()
            {
                Properties = new Dictionary<string, object?> { ["C1"] = 10, ["C0"] = 3 },
                LobbyProperties = publicProperties,
            };
        foreach (var (player, options) in
            new[] { ("hidden", CreateOptions()), ("open", CreateOptions("C1", "C0")), ("guest", null) })
        {
            server.Time.Now += TimeSpan.FromSeconds(1);
            await rooms.AddConnectionAsync(player + filter, "node");
            if (options != null)
                await rooms.CreateRoomOrFindOpponentAsync(
                    player + filter, player + filter, visitor, new(lobby, options, player + filter));
        }

        var foundRoom = (await rooms.EnterMatchingRoomAsync("guest" + filter, "guest" + filter, visitor, lobby,
            LobbyFilter.Parse(filter)!))?.Room;

        // Without a filter, the oldest room is found. With one, only rooms that publish their level and rank are found.
        Assert.Equal(!isFound ? null : filter == "" ? "hidden" : "open" + filter, foundRoom?.Name);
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
