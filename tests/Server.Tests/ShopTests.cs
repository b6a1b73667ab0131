/*
 * Checks the shop through the calls a player makes: buying, refusals, limited offers, repeated
 * orders, revoking items and the gift of the community message. Most purchases take an item from
 * the catalogue with FindItemAsync and pay its listed price with BuyAsync. Tests that need a
 * particular price, amount or order build the request themselves. A refused call throws
 * CallFailedException, so a purchase that is merely awaited must have succeeded.
 */
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>
/// xUnit creates one TestServer for the class, so its tests share a database and a clock. They stay
/// independent because each creates its own player, and a test that moves the clock leaves it moved
/// for those that follow.
/// </summary>
public sealed class ShopTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task Buying_a_bundle_costs_its_price_and_adds_its_items()
    {
        var player = await server.NewPlayerAsync();
        // Grants only the difference, so the balance is exactly 2000 whatever a new player
        // receives. With a starting balance of 100, the grant is 1900.
        await player.GrantAsync(VirtualCurrencies.Zozove,
            2000 - await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        var item = await FindItemAsync(player, "sc_korvu_rarepack3");

        await BuyAsync(player, item);

        var inventory = await player.CallAsync(new GetInventory());
        Assert.Equal(2000 - (int)item.Prices[VirtualCurrencies.Zozove], inventory.Currencies[VirtualCurrencies.Zozove]);
        // The bundle contains five packs, which are stored as one item with five uses.
        Assert.Equal(5, inventory.Items.Single(owned => owned.ItemId == "sc_korvu_rarepack").RemainingUses);
        // The catalogue lists each pack separately, so the packs that form one inventory item
        // above are five entries here.
        Assert.Equal(5, item.BundledItems!.Count);
    }

    [Theory]
    [InlineData("a wrong price", "sc_korvu_cardpack1", -1, CallError.NotAvailable)]
    [InlineData("an unknown item", "sc_korvu_moon", 0, CallError.NotFound)]
    [InlineData("an item that is not for sale", "sc_korvu_cardpack", 0, CallError.NotAvailable)]
    [InlineData("too little Zozove", "sc_korvu_foilpack3", 1600, CallError.NotEnoughCurrency)]
    public async Task An_impossible_purchase_is_refused_and_costs_nothing(
        string problem, string itemId, int price, CallError expectedError)
    {
        // The player keeps the starting balance of 100 Zozove, so the case with a price of 1600
        // fails for lack of currency.
        var player = await server.NewPlayerAsync();
        var inventoryBefore = await player.CallAsync(new GetInventory());

        var refusal = await Assert.ThrowsAsync<CallFailedException>(() =>
            player.CallAsync(new PurchaseItem("Shop", itemId, VirtualCurrencies.Zozove, price)));

        // Assert.True is used because it accepts a message, which names the failing case.
        Assert.True(refusal.Code == expectedError, problem);
        var inventoryAfter = await player.CallAsync(new GetInventory());
        // Items.Count is the number of inventory entries, so an item with several uses counts
        // once.
        Assert.Equal((inventoryBefore.Currencies[VirtualCurrencies.Zozove], inventoryBefore.Items.Count),
            (inventoryAfter.Currencies[VirtualCurrencies.Zozove], inventoryAfter.Items.Count));
    }

    [Fact]
    public async Task Offers_and_card_backs_are_sold_only_once_to_each_player()
    {
        var player = await server.NewPlayerAsync();
        // The grant leaves enough for both items and for a second attempt, so the refusal does not
        // come from an empty balance.
        await player.GrantAsync(VirtualCurrencies.Zozove, 5000);
        foreach (var itemId in new[] { "sc_korvu_cardback1", "sc_korvu_starterbundle" })
        {
            var item = await FindItemAsync(player, itemId);
            // The first purchase must succeed, since a refusal would throw here and end the test.
            await BuyAsync(player, item);
            Assert.Equal(CallError.NotAvailable,
                (await Assert.ThrowsAsync<CallFailedException>(() => BuyAsync(player, item))).Code);
        }
    }

    [Fact]
    public async Task A_bought_card_back_is_in_the_inventory()
    {
        var player = await server.NewPlayerAsync();
        await player.GrantAsync(VirtualCurrencies.Zozove, 5000);

        await BuyAsync(player, await FindItemAsync(player, "sc_korvu_cardback1"));

        // Looks for the item class rather than the id, since the class is what marks an owned item
        // as a card back.
        Assert.Contains((await player.CallAsync(new GetInventory())).Items,
            owned => owned.ItemClass == catalogItemClass_cardBackKey);
    }

    [Fact]
    public async Task An_expired_offer_is_not_sold()
    {
        var player = await server.NewPlayerAsync();
        await player.GrantAsync(VirtualCurrencies.Zozove, 5000);
        // The offer is read while it is still on sale. The later purchase thus names a real item
        // and its listed price, and only the passed time can explain the refusal.
        var offer = await FindItemAsync(player, "sc_korvu_apprenticebundle");

        // The offer ends 21 days after the account was created.
        server.Time.Now += TimeSpan.FromDays(22);

        Assert.Equal(CallError.NotAvailable,
            (await Assert.ThrowsAsync<CallFailedException>(() => BuyAsync(player, offer))).Code);
    }

    [Fact]
    public async Task A_purchase_that_is_sent_twice_is_paid_only_once()
    {
        var player = await server.NewPlayerAsync();
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);
        // The request object is sent twice unchanged, including its Order, by which the server
        // recognises the repetition.
        var purchase = new PurchaseItem("Shop", "sc_korvu_xpboost", VirtualCurrencies.Zozove, 60, Order: "order 1");

        await player.CallAsync(purchase);
        // The repeated call must be answered without an error, as a client that missed the first
        // answer would need. The balance below shows that 60 was taken once, not 120.
        await player.CallAsync(purchase);

        Assert.Equal(balanceBefore - 60, await player.GetBalanceAsync(VirtualCurrencies.Zozove));
    }

    [Fact]
    public async Task A_second_boost_is_not_sold_while_the_first_is_in_use()
    {
        var player = await server.NewPlayerAsync();
        // This pays for two boosts at 60 each, so the refusal cannot be caused by the balance.
        await player.GrantAsync(VirtualCurrencies.Zozove, 120);
        var purchase = new PurchaseItem("Shop", "sc_korvu_xpboost", VirtualCurrencies.Zozove, 60, Order: "order 1");
        await player.CallAsync(purchase);

        // Only the Order differs, so this counts as a new purchase and not as a repetition of the
        // first.
        var refusal = await Assert.ThrowsAsync<CallFailedException>(() =>
            player.CallAsync(purchase with { Order = "order 2" }));

        Assert.Equal(CallError.NotAvailable, refusal.Code);
    }

    [Fact]
    public async Task Several_copies_of_an_item_are_bought_together_or_not_at_all()
    {
        var player = await server.NewPlayerAsync();
        // Brings the balance to exactly 250, which pays for two packs at 100 each but not for
        // three.
        await player.GrantAsync(VirtualCurrencies.Zozove, 250 - await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        object CreatePurchaseRequest(int amount) => new
        {
            itemId = "sc_korvu_cardpack1", currencyCode = VirtualCurrencies.Zozove, amount, catalogVersion = "Shop",
        };

        // Null means that the call was refused. Three packs would cost 300, and the unchanged
        // balance shows that the server did not sell the two that were affordable.
        Assert.Null(await player.Connection.TryCallFunctionAsync("PurchaseItem", CreatePurchaseRequest(3)));
        Assert.Equal(250, await player.GetBalanceAsync(VirtualCurrencies.Zozove));

        var answer = await player.CallAndGetTextAsync("PurchaseItem", CreatePurchaseRequest(2));
        // Two packs cost 200 and leave 50, and the two new packs join the two existing ones.
        // Single also checks that all four form one inventory entry.
        var inventory = JsonConvert.DeserializeObject<Inventory>(answer)!;
        // Every new player already has two packs.
        Assert.Equal((50, 4),
            (inventory.Currencies[VirtualCurrencies.Zozove], inventory.Items.Single().RemainingUses));
    }

    [Fact]
    public async Task Several_copies_of_an_item_can_be_revoked_together()
    {
        var player = await server.NewPlayerAsync();
        // Single relies on a new player owning nothing but the card packs.
        var cardPacks = (await player.CallAsync(new GetInventory())).Items.Single();
        Assert.Equal(2, cardPacks.RemainingUses);

        var answer = await player.CallAndGetTextAsync("RevokeItems",
            new { items = new[] { new { count = 2, itemInstanceId = cardPacks.ItemInstanceId } } });

        // Once all uses are revoked, the entry must disappear rather than stay with zero uses.
        Assert.Empty(JsonConvert.DeserializeObject<Inventory>(answer)!.Items);
    }

    [Fact]
    public async Task The_community_message_and_its_gift_arrive_only_once()
    {
        var player = await server.NewPlayerAsync();
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);

        var firstMessage =
            Records.RecordJson.Read<CommunityMessageData>(await player.CallAndGetTextAsync("GetCommunityMessage"));
        var secondMessage =
            Records.RecordJson.Read<CommunityMessageData>(await player.CallAndGetTextAsync("GetCommunityMessage"));

        Assert.True(firstMessage.messageActive);
        Assert.Equal(5, firstMessage.text.Count);
        Assert.False(secondMessage.messageActive);
        // The balance is read after both calls, so a gift paid a second time would make it too
        // high.
        Assert.Equal(balanceBefore + firstMessage.unlockRewards.Single().SimpleInt!.rewardValue,
            await player.GetBalanceAsync(VirtualCurrencies.Zozove));
    }

    /// <summary>
    /// Single throws if the shop does not list the id or lists it twice, so a mistyped id fails
    /// here and not in the purchase.
    /// </summary>
    static async Task<CatalogueItem> FindItemAsync(TestPlayer player, string itemId) =>
        (await player.CallAsync(new GetCatalogue("Shop"))).Single(item => item.ItemId == itemId);

    /// <summary>
    /// Sends the price from the catalogue entry, since the server refuses a purchase whose price
    /// differs from its own.
    /// </summary>
    static Task<EmptyReply> BuyAsync(TestPlayer player, CatalogueItem item) =>
        player.CallAsync(new PurchaseItem("Shop", item.ItemId, VirtualCurrencies.Zozove,
            (int)item.Prices[VirtualCurrencies.Zozove]));
}
