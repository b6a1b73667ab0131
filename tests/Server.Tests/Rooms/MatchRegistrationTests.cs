/*
 * Checks what the server does when players register for a match with things they own, with things
 * they do not own, or not at all. The tests put two players in a room, let one send his
 * registration, and then watch both devices: an accepted registration arrives at the referee as an
 * event, while a refused player loses his room and the other stays behind alone. A last test
 * checks the names that members see in a room.
 */
using Korvu.Records.Content;
using Korvu.Server.Content;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

public sealed class MatchRegistrationTests(TestServer server) : IClassFixture<TestServer>
{
    // Players send their power twice: for the rules of the match (Power), and for the other player's screen
    // (PowerShownToOpponent).
    public enum UnownedItem { None, Card, ExtraCopy, GoldCard, Power, CardBack, Korvu, PowerShownToOpponent }

    /// <summary>
    /// None is the control case: it shows that the registration is accepted when nothing in it is
    /// changed, so a refusal in the other cases comes from the one changed item.
    /// </summary>
    [Theory]
    [InlineData(UnownedItem.None)]
    [InlineData(UnownedItem.Card)]
    [InlineData(UnownedItem.ExtraCopy)]
    [InlineData(UnownedItem.GoldCard)]
    [InlineData(UnownedItem.Power)]
    [InlineData(UnownedItem.CardBack)]
    [InlineData(UnownedItem.Korvu)]
    [InlineData(UnownedItem.PowerShownToOpponent)]
    public void Players_can_register_only_what_they_own(UnownedItem unownedItem) => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateInRoomAsync(thread, () => server.Host.Address);
        var player = duel.Opponent.Player;
        var korvuId = await player.CreateKorvuAsync();
        // The 300 granted here pay exactly for card back 1, so below card back 1 is owned and 2 is
        // not.
        await player.GrantAsync(VirtualCurrencies.Zozove, 300);
        await player.CallAsync(new PurchaseItem("Shop", "sc_korvu_cardback1", VirtualCurrencies.Zozove, 300));
        var gameData = server.Host.Services.GetRequiredService<ContentLookup>();
        // The powers a player may use follow from the traits of his Korvu. Trait sets without a
        // power give null, which OfType drops below.
        var ownPowerIds = gameData.GetTraitCardSetIds(gameData.KorvuLooks.First(look => look.id == korvuId))
            .ConvertAll(gameData.FindPowerId);
        var powerId = ownPowerIds.OfType<int>().First();
        // The first id from 0 to 20 that the traits of this Korvu do not give.
        var unownedPowerId = Enumerable.Range(0, 21).First(id => !ownPowerIds.Contains(id));
        // The ids of Korvu go from 1 to 10,000.
        var unownedKorvuId = korvuId % 10_000 + 1;
        var ownCards = (await player.ReadCardsAsync()).allInventoryCards;
        var unownedCardId = gameData.Cards.Keys.First(id => !ownCards.Exists(card => card.itemId == id));

        // One entry for each standard copy, as id and gold flag: a card owned twice gives two
        // entries with false, a card with no standard copy gives none.
        object?[] deck = [.. from card in ownCards
            from _ in Enumerable.Range(0, card.countStandard)
            select new object?[] { card.itemId, false }];
        // The deck already holds all standard copies, so repeating its first entry asks for one
        // more than the player owns.
        deck = unownedItem switch
        {
            UnownedItem.Card => [.. deck, new object?[] { unownedCardId, false }],
            UnownedItem.ExtraCopy => [.. deck, deck[0]],
            UnownedItem.GoldCard => [.. deck, new object?[] { ownCards[0].itemId, true }],
            _ => deck,
        };
        // At most one argument differs from what the player owns. The unowned Korvu is the next
        // id, wrapping at the end: 5 gives 6, and 10,000 gives 1.
        await duel.RegisterAsync(duel.Opponent, deck, unownedItem == UnownedItem.Power ? unownedPowerId : powerId,
            cardBackId: unownedItem == UnownedItem.CardBack ? 2 : 1,
            korvuId: unownedItem == UnownedItem.Korvu ? unownedKorvuId : korvuId,
            powerIdShownToOpponent: unownedItem == UnownedItem.PowerShownToOpponent ? unownedPowerId : -1);

        if (unownedItem == UnownedItem.None)
            await thread.WaitUntilAsync(() => duel.Referee.Device.Events.Count == 1);
        else
        {
            // Both sides must have seen the removal before the events are checked; an earlier
            // check could pass merely because nothing had arrived yet.
            await thread.WaitUntilAsync(() => duel.Opponent.Device.Client.Room == null);
            await thread.WaitUntilAsync(() => duel.Referee.Device.Client.Room!.Players.Length == 1);
            Assert.Empty(duel.Referee.Device.Events);
        }
    });

    [Fact]
    public void A_referee_who_does_not_register_cannot_start_a_match() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateInRoomAsync(thread, () => server.Host.Address);
        await duel.RegisterAsync(duel.Opponent, deck: [], powerId: 0, cardBackId: 0);
        // The opponent's registration must have reached the referee first, so that only the
        // referee's own is missing when he reports ready.
        await thread.WaitUntilAsync(() => duel.Referee.Device.Events.Count == 1);
        // The referee creates a player object, but does not send RegisterPlayer.
        duel.Referee.Device.Client.CreateNetworkObject("Player", []);
        await duel.Referee.Device.WaitForAsync("object 2");
        duel.Referee.Device.Client.SendEvent(NetworkProtocol.GameReady, new GameReadyMessage().SeralizeData());
        // The referee who sent GameReady is the one removed; the opponent keeps his room.
        await thread.WaitUntilAsync(() => duel.Referee.Device.Client.Room == null);
        await thread.WaitUntilAsync(() => duel.Opponent.Device.Client.Room!.Players.Length == 1);
    });

    /// <summary>
    /// The name is set before the room is created and read on the other player's device. The
    /// expected value is the name the server answered with, not the one sent, and a player who
    /// never set a name appears with an empty one.
    /// </summary>
    [Fact]
    public void Players_appear_in_a_room_with_the_name_of_their_account() => TestThread.Run(async thread =>
    {
        var player = await server.NewPlayerAsync();
        var name = (await player.CallAsync(new SetDisplayName("Nacho#1234"))).DisplayName;
        var (_, secondDevice) = await server.CreateRoomForTwoAsync(thread, firstPlayer: player);
        Assert.Equal([name, ""], secondDevice.Client.Room!.Players.Select(member => member.NickName));
    });
}
