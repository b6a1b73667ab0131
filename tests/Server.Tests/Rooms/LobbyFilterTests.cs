using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

public sealed class LobbyFilterTests(TestServer server) : IClassFixture<TestServer>
{
    [Theory]
    [InlineData("", true)]
    [InlineData("C1 BETWEEN 10 AND 10", true)]
    [InlineData("C1 BETWEEN 11 AND 51", false)]
    [InlineData("C0 BETWEEN -1 AND 5", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 3 AND 4", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 4 AND 9", false)]
    public async Task Finds_rooms_by_level_and_rank(string filter, bool isFound)
    {
        var rooms = server.Game.Services.GetRequiredService<RoomStore>();
        var (lobby, visitor) = (filter, new Visitor("", "Momo", ""));
        RoomOptions Options(params string[] lobbyProperties) =>
            new()
            {
                Properties = new Dictionary<string, object?>
                {
                    ["C1"] = 10, ["C0"] = 3,
                }, LobbyProperties = lobbyProperties
            };
        foreach (var (host, options) in new[] { ("hidden", Options()), ("open", Options("C1", "C0")), ("guest", null) })
        {
            server.Time.Now += TimeSpan.FromSeconds(1);
            await rooms.ConnectAsync(host + filter, "node");
            if (options != null)
                await rooms.CreateAsync(host + filter, host + filter, visitor, new(lobby, options, host + filter));
        }

        var update = await rooms.FindAsync("guest" + filter, "guest" + filter, visitor, lobby,
            LobbyFilter.Parse(filter)!);

        // Without a filter, the oldest room is found. With one, only rooms that publish their level and rank are found.
        Assert.Equal(!isFound ? null : filter == "" ? "hidden" : "open" + filter, update?.Room.Name);
    }

    [Theory]
    [InlineData("C0 BETWEEN 0 AND 9 AND C1 BETWEEN 0 AND 9")]
    [InlineData("C1 BETWEEN 0 AND 9 AND ")]
    [InlineData("C1 BETWEEN 0 AND 9C0 BETWEEN 0 AND 9")]
    [InlineData("C2 BETWEEN 0 AND 9")]
    [InlineData("C1 BETWEEN 0 AND 99999999999")]
    [InlineData("1=1; DROP TABLE rooms")]
    [InlineData("C1 BETWEEN 0 AND 9\n")]
    public void Refuses_invalid_filters(string filter) => Assert.Null(LobbyFilter.Parse(filter));
}
