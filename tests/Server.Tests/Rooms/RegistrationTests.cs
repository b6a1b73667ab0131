/*
 * Registers players with true and false data and checks what reaches the referee. The tests take a
 * Duel whose two players are in a room, send registrations through it and watch the logs and
 * events of both devices. A refused player is removed from the room, which he sees as "left" and
 * the other as a log entry with his number. The tests share one server but create new players for
 * each case.
 */
using Korvu.Records.Content;
using Korvu.Server.Content;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks that players can only use their own cards, powers, card backs and names in a match.</summary>
public sealed class RegistrationTests(TestServer server) : IClassFixture<TestServer>
{
    /// <summary>What the player registers for a match although he does not own it.</summary>
    public enum Lie { None, Card, ExtraCopy, GoldCard, Power, CardBack, Creature, PowerShownToOpponent }

    [Theory]
    [InlineData(Lie.None)]
    [InlineData(Lie.Card)]
    [InlineData(Lie.ExtraCopy)]
    [InlineData(Lie.GoldCard)]
    [InlineData(Lie.Power)]
    [InlineData(Lie.CardBack)]
    [InlineData(Lie.Creature)]
    [InlineData(Lie.PowerShownToOpponent)]
    public void Players_can_register_only_what_they_own(Lie lie) => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Host.Address);
        var player = duel.Opponent.Player;
        var creatureId = await player.CreateCreatureAsync();
        await player.GrantAsync(VirtualCurrencies.Zozove, 300);
        await player.CallAsync(new PurchaseItem("Shop", "sc_korvu_cardback1", VirtualCurrencies.Zozove, 300));
        var data = server.Host.Services.GetRequiredService<GameData>();
        var ownPowerIds = data.GetTraitCardSetIds(data.KorvuLooks.First(look => look.id == creatureId))
            .ConvertAll(data.FindPowerId);
        // Some looks may have no power id. OfType drops these nulls before the first id is taken.
        var powerId = ownPowerIds.OfType<int>().First();
        // Takes the lowest id that the player does not own: if he owns 0 and 1, this is 2.
        var foreignPowerId = Enumerable.Range(0, 21).First(id => !ownPowerIds.Contains(id));
        var ownCards = (await player.ReadCardsAsync()).allInventoryCards;
        var foreignCardId = data.Cards.Keys.First(id => !ownCards.Exists(card => card.itemId == id));

        // Contains each standard card as often as the player owns it, so one more copy is already
        // too many. The second value of an item tells whether the card is gold.
        object?[] deck = [.. from card in ownCards
            from _ in Enumerable.Range(0, card.countStandard)
            select new object?[] { card.itemId, false }];
        deck = lie switch
        {
            Lie.Card => [.. deck, new object?[] { foreignCardId, false }],
            Lie.ExtraCopy => [.. deck, deck[0]],
            Lie.GoldCard => [.. deck, new object?[] { ownCards[0].itemId, true }],
            _ => deck,
        };
        // Each lie changes a single value, so a refusal has only one possible cause. For a false
        // creature the id 12_345 becomes 2_346, which differs from the player's own.
        await duel.RegisterAsync(duel.Opponent, deck, lie == Lie.Power ? foreignPowerId : powerId,
            cardBack: lie == Lie.CardBack ? 2 : 1,
            creature: lie == Lie.Creature ? creatureId % 10_000 + 1 : creatureId,
            shownPower: lie == Lie.PowerShownToOpponent ? foreignPowerId : -1);

        // The honest registration reaches the referee as his only event. A false one must not
        // reach him at all, which is checked after the player has left, when nothing more can
        // follow.
        if (lie == Lie.None)
            await thread.WaitUntilAsync(() => duel.Referee.Guest.Events.Count == 1);
        else
        {
            await duel.Opponent.Guest.WaitForAsync("left");
            await duel.Referee.Guest.WaitForAsync("2 left");
            Assert.Empty(duel.Referee.Guest.Events);
        }
    });

    [Fact]
    public void A_referee_who_does_not_register_cannot_start_a_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Host.Address);
        await duel.RegisterAsync(duel.Opponent, [], power: 0, cardBack: 0);
        await thread.WaitUntilAsync(() => duel.Referee.Guest.Events.Count == 1);
        // The referee gets a network object like a real player but sends no RegisterPlayer event.
        // It is object 2, because the opponent's registration has created the first.
        duel.Referee.Guest.Client.CreateObject("Player", []);
        await duel.Referee.Guest.WaitForAsync("object 2");
        duel.Referee.Guest.Client.SendEvent(NetworkProtocol.GameReady, new GameReadyMessage().SeralizeData());
        await duel.Referee.Guest.WaitForAsync("left");
        await duel.Opponent.Guest.WaitForAsync("1 left");
    });

    [Fact]
    public void Players_appear_with_the_name_of_their_account() => TestThread.Run(async thread =>
    {
        var player = await server.NewPlayerAsync();
        var name = (await player.CallAsync(new SetDisplayName("Nacho#1234"))).DisplayName;
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread, first: player);
        // The second player has set no name, so his is empty. The expected name is the one that
        // the server returned.
        Assert.Equal([name, ""], player2.Client.Room!.Players.Select(member => member.NickName));
    });
}
