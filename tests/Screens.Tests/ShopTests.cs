/*
 * Tests buying and the display of goods in the shop, on a headless game with a temporary server.
 * The constructor waits for the main menu and grants Zozove, so that purchases can be paid for.
 * Buy clicks through the shop and the purchase page and returns what the OnPurchaseItem event
 * reports, and the tests then check balance and belongings. Faults set on the server delay, refuse
 * or lose calls. The remaining tests give the pages made-up items or pack contents and read the
 * resulting buttons, slots and chances.
 */
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Shop;
using Korvu.Game.Tests.Backend;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Screens.Tests;

public sealed class ShopTests : IDisposable
{
    readonly TemporaryServer server = new();
    readonly HeadlessGame game;

    public ShopTests()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        game.WaitForMainMenu();
        GrantZozove(1000);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static PNL_Shop Shop => Panels.GetPanel<PNL_Shop>();

    static PNL_ShopPurchasePagePopup PurchasePage =>
        Panels.GetPanel<PNL_ShopPurchasePagePopup>(Hub_UIPanelIds.Shop_PurchasePagePopup);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static int Balance => ServerService.User.Currency.Zozove;

    static ShopItemData GetItem(string itemId) =>
        Service.Get<ShopService>().ConvertCatalogueToShopItems().Find(item => item.shopID == itemId)!;

    static ShopItemData CreateCardBack(int price = 1, bool isSmall = false, bool isOwned = false) =>
        ShopItemFactory.GenerateCardBack("back", ("", ""), "", price, priority: 0, isSmall, isOwned);

    /// <summary>
    /// The grant changes the balance on the server. Balance shows the new amount only after the
    /// game has fetched the inventory.
    /// </summary>
    void GrantZozove(int amount)
    {
        game.Wait(ServerService.Server.Inventory.GrantVirtualCurrencyAsync(VirtualCurrencies.Zozove, amount));
        game.Wait(ServerService.User.FetchInventory());
    }

    /// <summary>
    /// Buys an item through the user interface and returns whether the purchase was confirmed. The
    /// action whileWaiting runs after the clicks and before the wait for the result, so a test can
    /// change the server's fault while the purchase is under way.
    /// </summary>
    bool Buy(ShopItemData item, Action? whileWaiting = null)
    {
        // Code after an await in the shop has to continue within the game's frames, which
        // PlayUntil runs below.
        game.UseGameSynchronizationContext();
        bool? isConfirmed = null;
        // Null means that no result has come yet. A second event throws, so a double purchase is
        // noticed even by tests that ignore the balance.
        void OnPurchaseEnded(bool successful, ShopItemData _) =>
            isConfirmed = isConfirmed is null ? successful
                : throw new InvalidOperationException("The item was bought twice.");
        Service.Get<ShopService>().OnPurchaseItem += OnPurchaseEnded;
        Panels.Show(Hub_UIPanelIds.Shop);
        Shop.ShopItemSelected(item);
        game.PlayUntil(() => PurchasePage.CurrentState == UIPanel.PanelOnState);
        PurchasePage.buyButton.Click();
        // The second click must not buy the item again.
        PurchasePage.buyButton.Click();
        whileWaiting?.Invoke();
        game.PlayUntil(() => isConfirmed is not null, speed: 10);
        // A handler left behind would take the next purchase in the same test for a second result
        // and throw.
        Service.Get<ShopService>().OnPurchaseItem -= OnPurchaseEnded;
        return isConfirmed!.Value;
    }

    [Theory]
    [InlineData(Fault.None, true)]
    [InlineData(Fault.Slow, true)]
    [InlineData(Fault.Forbidden, false)]
    [InlineData(Fault.CallLost, false)]
    [InlineData(Fault.AnswerLost, false)]
    public void A_purchase_is_paid_exactly_once_if_the_server_completes_it(Fault fault, bool isConfirmed)
    {
        const int price = 60, bonusExperience = 300;
        var balanceBefore = Balance;
        server.Faults.Fault = fault;
        Assert.Equal(isConfirmed, Buy(GetItem("sc_korvu_xpboost")));
        // The fault has to end before the balances are compared, because that comparison calls the
        // server too.
        server.Faults.Fault = Fault.None;
        Assert.Equal(isConfirmed ? bonusExperience : 0,
            ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerRestedExperience);
        // To the game a lost call and a lost answer look the same, so both leave the purchase
        // unclear, although only the second one was paid.
        Assert.Equal(fault is Fault.CallLost or Fault.AnswerLost, Service.Get<ShopService>().IsLastPurchaseUnclear);

        // After a lost answer the game's balance can lag behind, so frames run until it matches
        // what the server says. Both sides are sorted by currency, because SequenceEqual depends
        // on the order.
        game.PlayUntil(HasSameBalancesAsServer, speed: 20);
        // With a lost answer the balance drops by 60 although nothing was confirmed. With a
        // refused or lost call it stays as it was.
        var isPaid = isConfirmed || fault == Fault.AnswerLost;
        Assert.Equal(balanceBefore - (isPaid ? price : 0), Balance);

        bool HasSameBalancesAsServer() =>
            game.Wait(PlayFabServerAdapter.CallAsync(new GetInventory())).Currencies.OrderBy(currency => currency.Key)
                .SequenceEqual(ServerService.User.Inventory.VirtualCurrency.OrderBy(currency => currency.Key));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_purchase_the_game_offers_account_linking_unless_it_was_just_declined(bool hasDeclined)
    {
        game.UseGameSynchronizationContext();
        var thanksPopup = Panels.GetPanel<PNL_PurchaseAcknowledgementPopup>();
        var linkingPopup = Panels.GetPanel<PNL_AccountLinking>();
        if (hasDeclined)
        {
            // Closing the offer without linking counts as declining it, so the purchase that
            // follows must not bring it up again.
            linkingPopup.TryOfferLinking();
            game.PlayUntil(() => linkingPopup.CurrentState == UIPanel.PanelOnState);
            linkingPopup.CloseUI();
            game.PlayUntil(() => !linkingPopup.Object.IsActive);
        }
        Assert.True(Buy(GetItem("sc_korvu_xpboost")));
        game.PlayUntil(() => thanksPopup.CurrentState == UIPanel.PanelOnState);
        thanksPopup.UI_ConfirmPurchase();
        game.PlayUntil(() => !thanksPopup.Object.IsActive && !PurchasePage.Object.IsActive, speed: 5);
        // One more frame gives the offer the chance to appear, so that its absence is not just a
        // matter of looking too early.
        game.World.RunFrame(0.1f);
        Assert.Equal(!hasDeclined, linkingPopup.Object.IsActive);
    }

    [Fact]
    public void A_purchase_whose_answer_was_lost_is_sent_again_and_paid_once()
    {
        var balanceBefore = Balance;
        server.Faults.Fault = Fault.AnswerLost;
        Assert.True(Buy(GetItem("sc_korvu_cardback1"), whileWaiting: () =>
        {
            // The fault ends only after one answer has really been lost. The repeated request then
            // gets through, and Buy can return true.
            game.PlayUntil(() => server.Faults.LostAnswerCount > 0);
            server.Faults.Fault = Fault.None;
        }));
        // The price of 300 is taken once, not 600, although the request was sent twice.
        Assert.Equal(balanceBefore - 300, Balance);
        Assert.True(ServerService.User.OwnsItem("sc_korvu_cardback1"));
    }

    [Fact]
    public void An_offer_cannot_be_bought_after_it_has_ended()
    {
        var (offer, balanceBefore) = (GetItem("sc_korvu_starterbundle"), Balance);
        // The offer must still be open by the real time, so that the eight days added to the
        // server's clock are what ends it.
        Assert.True(offer.expiryTime > DateTime.UtcNow);
        server.Clock.Now += TimeSpan.FromDays(8);
        Assert.False(Buy(offer));
        Assert.Equal(balanceBefore, Balance);
    }

    [Fact]
    public void An_item_can_only_be_bought_with_enough_Zozove()
    {
        game.UseGameSynchronizationContext();
        // The limit itself is affordable: a price equal to the balance can be paid, and one Zozove
        // more cannot.
        foreach (var (price, canBuy) in new[] { (Balance, true), (Balance + 1, false) })
        {
            PurchasePage.Setup(CreateCardBack(price));
            Assert.Equal((canBuy, !canBuy), (PurchasePage.buyButton.IsInteractable,
                PurchasePage.notEnoughZozoveState.IsActiveSelf));
        }
    }

    [Fact]
    public void An_owned_card_back_cannot_be_bought_again()
    {
        game.UseGameSynchronizationContext();
        PurchasePage.Setup(CreateCardBack(isOwned: true));
        Assert.False(PurchasePage.buyButton.IsInteractable);
    }

    [Fact]
    public void The_shop_shows_the_catalogue_in_order_with_one_tile_for_each_kind_of_pack()
    {
        Assert.Equal([ShopItemCategory.Bundle, ShopItemCategory.Boost, ShopItemCategory.CardPack,
            ShopItemCategory.CardBack],
            Shop.categories.Select(category => category.shopItems[0].GetItemData()!.category));
        var packs = Shop.categories[2].shopItems;
        // Nine packs fit on three tiles, because packs whose IDs differ only in the last digit
        // share one.
        Assert.Equal([["sc_korvu_cardpack1", "sc_korvu_cardpack2", "sc_korvu_cardpack3"],
            ["sc_korvu_rarepack1", "sc_korvu_rarepack2", "sc_korvu_rarepack3"],
            ["sc_korvu_foilpack1", "sc_korvu_foilpack2", "sc_korvu_foilpack3"]],
            packs.Select(tile => tile.cachedSubCategoryData.Select(item => item.shopID)));
    }

    [Fact]
    public void All_items_in_the_shop_have_pictures()
    {
        // The item's ID is the failure message, so a missing picture can be traced to its item.
        Assert.All(Service.Get<ShopService>().ConvertCatalogueToShopItems(),
            item => Assert.True(item.IsShopItemImageLoaded && item.IsPurchasePageImageLoaded, item.shopID));
    }

    [Fact]
    public void Two_small_items_share_a_column_even_if_a_large_item_is_listed_between_them()
    {
        var (small, large) = (CreateCardBack(isSmall: true), CreateCardBack(isSmall: false));
        // Of the five small items, the second fills up the column of the first despite the large
        // one between them, which gives a slot of 2. The other three form the slot after the large
        // item.
        Shop.PopulateShopUI([small, large, small, small, small, small]);
        var category = Shop.categories[0];
        const int shownBeforeLarge = 2, shownAfterLarge = 3;
        Assert.Equal([shownBeforeLarge, shownAfterLarge],
            category.smallSlots.Select(slot => slot.ItemsInSlot));
        // Two items need one column and three items need two, so the small slots are three columns
        // wide together.
        var columnWidth = category.shopItems[0].GetItemWidth();
        var smallItemColumnCount = category.smallSlots.Sum(slot => slot.GetItemWidth()) / columnWidth;
        Assert.Equal(3, smallItemColumnCount);
    }

    /// <summary>
    /// Each pool counts by its number of cards. Rarity 0 gets 4 * 0.8 = 3.2 of 5 cards, or 0.64,
    /// rarity 1 gets (4 * 0.2 + 0.7) / 5 = 0.3, and rarity 2 gets 0.3 / 5 = 0.06.
    /// </summary>
    [Fact]
    public void The_chances_for_each_rarity_include_all_cards_of_a_pack() =>
        Assert.Equal([0.64f, 0.3f, 0.06f, 0], GetChancesByRarity(CreateContents(everyNthPack: 1,
            CreatePool(cardCount: 4, (0, 800), (1, 200)), CreatePool(cardCount: 1, (1, 700), (2, 300)))));

    /// <summary>
    /// The usual contents count 0.75 whatever the others are, and special contents in every tenth
    /// pack count 1 / 10 = 0.1, so the sum here is 0.85.
    /// </summary>
    [Fact]
    public void The_usual_contents_of_a_pack_are_shown_as_75_percent_however_rare_its_special_contents_are() =>
        // The chances add up to 1 only if every fourth pack has special contents, not every tenth as here.
        Assert.Equal([0.75f, 0, 0, 0.1f], GetChancesByRarity(
            CreateContents(everyNthPack: 1, CreatePool(cardCount: 1, (0, 1000))),
            CreateContents(everyNthPack: 10, CreatePool(cardCount: 1, (3, 1000)))));

    /// <summary>
    /// Puts the given contents in place of the title data and reads the table that the purchase
    /// page would show. Rounding to four digits removes the small errors of float arithmetic.
    /// </summary>
    static IEnumerable<float> GetChancesByRarity(params List<PlayfabDataClasses.PackRewardData> possibleContents)
    {
        ServerService.User.UserContentTitleData.playfabPackRewardData = possibleContents;
        return new CardPackPurchasePage_PopulationInfo()
            .GetRarityTable().entries.Select(entry => MathF.Round(entry.entryValue, digits: 4));
    }

    /// <summary>
    /// A value of 1 stands for the usual contents, while 10 means contents found in one pack out of
    /// ten.
    /// </summary>
    static PlayfabDataClasses.PackRewardData CreateContents(
        int everyNthPack, params List<PlayfabDataClasses.CardPool> pools) =>
        new() { packItemID = "sc_korvu_cardpack", OneinX = everyNthPack, allCardPools = pools };

    /// <summary>
    /// Chances are given in thousandths, so 800 means 80 percent, and the chances of one pool
    /// should add up to 1000.
    /// </summary>
    static PlayfabDataClasses.CardPool CreatePool(int cardCount, params (int Rarity, int ChancePerMille)[] chances) =>
        new()
        {
            amountRewarded = cardCount,
            CardPoolChance = [.. chances.Select(entry =>
                new PlayfabDataClasses.CardPoolChance { cardRarity = entry.Rarity, chance = entry.ChancePerMille })],
        };
}
