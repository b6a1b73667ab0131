using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

public class ProtocolTests
{
    [Fact]
    public void A_message_is_sent_as_a_list_of_its_fields()
    {
        var sentFields =
            new StartTurnMessage { viewID = 1, activePlayer = 2, turn = 3, turnDuration = 75 }.SeralizeData()!;
        Assert.Equal(6, sentFields.Length);
        Assert.Equal([1, 2, 3, 75], [sentFields[0], sentFields[1], sentFields[2], sentFields[5]]);

        Assert.Equal([7, true, new object?[] { new object?[] { 5, true } }, 3, 0],
            new RegisterPlayerMessage
            {
                viewID = 7, isHuman = true, deck = [new CardID(5, _isGold: true)], korvuPowerID = 3,
            }.SeralizeData());
        Assert.Equal([null], new PlayerNameMessage().SeralizeData());
    }

    [Fact]
    public void A_message_without_fields_is_sent_as_null() => Assert.Null(new StopTurnMessage().SeralizeData());

    [Fact]
    public void A_received_turn_contains_the_modifiers_of_stats()
    {
        var sentTurn = new StartTurnMessage
        {
            player = new()
            {
                stats = [new() { statId = 1, baseValue = 4, modifiers = [new() { value = -2, duration = 1 }] }],
            },
        };
        Assert.Equal(-2, SendAndReceive(sentTurn).player.stats[0].modifiers[0].value);
    }

    [Fact]
    public void CurrentPlayerActive_is_not_sent_because_each_device_sets_it() =>
        Assert.False(SendAndReceive(new StartTurnMessage { currentPlayerActive = true }).currentPlayerActive);

    static StartTurnMessage SendAndReceive(StartTurnMessage sentTurn)
    {
        var receivedTurn = new StartTurnMessage();
        receivedTurn.DeseralizeData(sentTurn.SeralizeData());
        return receivedTurn;
    }

    [Fact]
    public void A_turn_with_two_full_boards_fits_into_an_event()
    {
        static T[] Repeat<T>(int count, T item) => [.. Enumerable.Repeat(item, count)];
        var modifiers = Repeat(3, new NetModifier { value = 200, duration = 1000 });
        var stat = new NetStat { statId = 200, baseValue = 200, originalValue = 200, modifiers = modifiers };
        var cardId = new CardID(500, _isGold: true);
        var keywords = Repeat(3, new NetKeyword { keywordId = 20 });
        var card = new NetCard { cardId = cardId, instanceId = 200, stats = Repeat(3, stat), keywords = keywords };
        var graveyardCard = new NetStaticCard { cardId = cardId, instanceId = 200 };
        var player = new NetPlayerInfo
        {
            stats = Repeat(10, stat),
            staticZones = [new() { cards = Repeat(60, graveyardCard) }],
            dynamicZones = [new() { cards = Repeat(10, card) }, new() { cards = Repeat(7, card) }],
        };
        var packedTurn = PackedData.Value(new StartTurnMessage { player = player, opponent = player }.SeralizeData());
        Assert.InRange(packedTurn.Length, 0, RoomEndpoint.MaxEventBytes);
    }

    public static TheoryData<object?> MalformedMessages =>
        [null, "text", new object?[] { 1 }, new object?[] { 1, true }, new object?[] { true, 1 },
            new object?[] { 1, null }];

    [Theory]
    [MemberData(nameof(MalformedMessages))]
    public void A_malformed_message_is_refused(object? data) =>
        Assert.Throws<FormatException>(() => new EndTurnMessage().DeseralizeData(data));
}
