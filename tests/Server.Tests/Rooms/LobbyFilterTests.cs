using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

public sealed class LobbyFilterTests
{
    [Theory]
    [InlineData("", true)]
    [InlineData("C1 BETWEEN 10 AND 10", true)]
    [InlineData("C1 BETWEEN 11 AND 51", false)]
    [InlineData("C0 BETWEEN -1 AND 5", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 3 AND 4", true)]
    [InlineData("C1 BETWEEN 0 AND 20 AND C0 BETWEEN 4 AND 9", false)]
    [InlineData("C0 BETWEEN 0 AND 9 AND C1 BETWEEN 0 AND 9", null)]
    [InlineData("C1 BETWEEN 0 AND 9 AND ", null)]
    [InlineData("C1 BETWEEN 0 AND 9C0 BETWEEN 0 AND 9", null)]
    [InlineData("C2 BETWEEN 0 AND 9", null)]
    [InlineData("C1 BETWEEN 0 AND 99999999999", null)]
    [InlineData("1=1; DROP TABLE rooms", null)]
    [InlineData("C1 BETWEEN 0 AND 9\n", null)]
    public void Finds_rooms_by_level_and_rank(string filter, bool? finds) =>
        Assert.Equal(finds, LobbyFilter.Parse(filter)?.Matches(new Dictionary<string, object?> { ["C1"] = 10, ["C0"] = 3 }));

    [Fact]
    public void A_room_without_the_property_does_not_fit() =>
        Assert.False(LobbyFilter.Parse("C1 BETWEEN 0 AND 51")!.Matches(new Dictionary<string, object?>()));
}
