using Korvu.Records.Content;
using Korvu.Server.Content;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks that players can only use their own cards, powers, card backs and names in a match.</summary>
public sealed class RegistrationTests(TestServer server) : IClassFixture<TestServer>
{
    /// <summary>The part of the registration that does not belong to the player.</summary>
    public enum Lie { None, Card, Copies, Gold, Power, CardBack, Creature, ShownPower }

    [Theory]
    [InlineData(Lie.None)]
    [InlineData(Lie.Card)]
    [InlineData(Lie.Copies)]
    [InlineData(Lie.Gold)]
    [InlineData(Lie.Power)]
    [InlineData(Lie.CardBack)]
    [InlineData(Lie.Creature)]
    [InlineData(Lie.ShownPower)]
    public void Players_may_only_use_what_they_own(Lie lie) => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Game.Address);
        var player = duel.Other.Player;
        var id = await player.CreateCreatureAsync();
        await player.GrantAsync("KB", 300);
        await player.CallAsync(new PurchaseItem("Shop", "sc_korvu_cardback1", "KB", 300));
        var data = server.Game.Services.GetRequiredService<GameData>();
        var powers = data.GetTraitSets(data.Looks.First(look => look.id == id)).ConvertAll(data.FindPower);
        var power = powers.OfType<int>().First();
        var foreignPower = Enumerable.Range(0, 21).First(other => !powers.Contains(other));
        var cards = (await player.ReadCardsAsync()).allInventoryCards;
        var foreignCard = data.Cards.Keys.First(card => !cards.Exists(row => row.itemId == card));

        object?[] deck = [.. from row in cards
            from _ in Enumerable.Range(0, row.countStandard)
            select new object?[] { row.itemId, false }];
        deck = lie switch
        {
            Lie.Card => [.. deck, new object?[] { foreignCard, false }],
            Lie.Copies => [.. deck, deck[0]],
            Lie.Gold => [.. deck, new object?[] { cards[0].itemId, true }],
            _ => deck,
        };
        await duel.RegisterAsync(duel.Other, deck, lie == Lie.Power ? foreignPower : power,
            cardBack: lie == Lie.CardBack ? 2 : 1,
            creature: lie == Lie.Creature ? id % 10_000 + 1 : id,
            shownPower: lie == Lie.ShownPower ? foreignPower : -1);

        if (lie == Lie.None)
            await thread.WaitUntilAsync(() => duel.Master.Guest.Events.Count == 1);
        else
        {
            await duel.Other.Guest.WaitForAsync("left");
            await duel.Master.Guest.WaitForAsync("2 left");
            Assert.Empty(duel.Master.Guest.Events);
        }
    });

    [Fact]
    public void A_referee_who_does_not_register_cannot_start_a_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync(duel.Other, [], power: 0, cardBack: 0);
        await thread.WaitUntilAsync(() => duel.Master.Guest.Events.Count == 1);
        duel.Master.Guest.Client.CreateObject("Player", []);
        await duel.Master.Guest.WaitForAsync("object 2");
        duel.Master.Guest.Client.Raise(NetworkProtocol.GameReady, new GameReadyMessage().SeralizeData());
        await duel.Master.Guest.WaitForAsync("left");
        await duel.Other.Guest.WaitForAsync("1 left");
    });

    [Fact]
    public void Players_appear_with_the_name_of_their_account() => TestThread.Run(async thread =>
    {
        var player = await server.NewPlayerAsync();
        var name = (await player.CallAsync(new SetDisplayName("Nacho#1234"))).DisplayName;
        var (one, two) = await server.CreateRoomForTwoAsync(thread, first: player);
        Assert.Equal([name, ""], two.Client.Room!.Players.Select(member => member.NickName));
    });
}
