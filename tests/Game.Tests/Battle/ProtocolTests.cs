using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

public class ProtocolTests
{
    [Fact]
    public void A_message_is_sent_as_a_list_of_its_fields()
    {
        var turn = new StartTurnMessage
        {
            viewID = 1, activePlayer = 2, turn = 3, turnDuration = 75, currentPlayerActive = true,
            player = new()
            {
                viewID = 1,
                stats = [new() { statId = 1, baseValue = 4, modifiers = [new() { value = -2, duration = 1 }] }],
            },
        };
        var sentFields = turn.SeralizeData()!;
        Assert.Equal(6, sentFields.Length);
        Assert.Equal([1, 2, 3, 75], [sentFields[0], sentFields[1], sentFields[2], sentFields[5]]);

        var receivedTurn = new StartTurnMessage();
        receivedTurn.DeseralizeData(sentFields);
        Assert.Equal(-2, receivedTurn.player.stats[0].modifiers[0].value);
        // This field is not sent.
        Assert.False(receivedTurn.currentPlayerActive);

        Assert.Equal([7, true, new object?[] { new object?[] { 5, true } }, 3, 0],
            new RegisterPlayerMessage
            {
                viewID = 7, isHuman = true, deck = [new CardID(5, true)], korvuPowerID = 3,
            }.SeralizeData());
        Assert.Equal([null], new PlayerNameMessage().SeralizeData());
        Assert.Null(new StopTurnMessage().SeralizeData());
    }

    /// <summary>The turn in this test is three times as large as the largest in 20,000 simulated matches.</summary>
    [Fact]
    public void A_turn_with_two_full_boards_fits_into_a_message()
    {
        static T[] Repeat<T>(int count, T item) => [.. Enumerable.Repeat(item, count)];
        var modifiers = Repeat(3, new NetModifier { value = 200, duration = 1000 });
        var stat = new NetStat { statId = 200, baseValue = 200, originalValue = 200, modifiers = modifiers };
        var id = new CardID(500, true);
        var keywords = Repeat(3, new NetKeyword { keywordId = 20 });
        var card = new NetCard { cardId = id, instanceId = 200, stats = Repeat(3, stat), keywords = keywords };
        var removedCard = new NetStaticCard { cardId = id, instanceId = 200 };
        var player = new NetPlayerInfo
        {
            stats = Repeat(10, stat),
            staticZones = [new() { cards = Repeat(60, removedCard) }],
            dynamicZones = [new() { cards = Repeat(10, card) }, new() { cards = Repeat(7, card) }],
        };
        var turn = Packed.Value(new StartTurnMessage { player = player, opponent = player }.SeralizeData());
        Assert.InRange(turn.Length, 0, RoomEndpoint.MaxEventSize);
    }

    public static TheoryData<object?> MalformedMessages =>
        [null, "text", new object?[] { 1 }, new object?[] { 1, true }, new object?[] { true, 1 },
            new object?[] { 1, null }];

    [Theory]
    [MemberData(nameof(MalformedMessages))]
    public void A_malformed_message_is_refused(object? data) =>
        Assert.Throws<FormatException>(() => new EndTurnMessage().DeseralizeData(data));
}
