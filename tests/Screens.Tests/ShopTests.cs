using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Shop;
using Korvu.Game.Tests.Backend;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Screens.Tests;

/// <summary>Tests purchases with a real server and simulated faults.</summary>
public sealed class ShopTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly HeadlessGame game;

    public ShopTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        game.EnterMenuWithDeck();
        GrantMoney(1000);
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

    static ShopItemData GetItem(string id) =>
        Service.Get<ShopService>().ConvertCatalogueToShopItems().Find(item => item.shopID == id)!;

    void GrantMoney(int amount)
    {
        game.Wait(ServerService.Server.Inventory.GrantVirtualCurrencyAsync(VirtualCurrencies.Zozove, amount));
        game.Wait(ServerService.User.FetchInventory());
    }

    /// <summary>
    /// Opens the page of an item and presses the buy button twice. Only one purchase may follow. Returns whether it was
    /// confirmed.
    /// </summary>
    bool Buy(ShopItemData item, Action? whileWaiting = null)
    {
        game.UseGameContext();
        bool? answer = null;
        void OnAnswer(bool successful, ShopItemData _) =>
            answer = answer is null ? successful : throw new InvalidOperationException("Two answers came.");
        Service.Get<ShopService>().OnPurchaseItem += OnAnswer;
        Panels.Show(Hub_UIPanelIds.Shop);
        Shop.ShopItemSelected(item);
        game.PlayUntil(() => PurchasePage.CurrentState == UIPanel.PanelOnState);
        PurchasePage.buyButton.Click();
        PurchasePage.buyButton.Click();
        whileWaiting?.Invoke();
        game.PlayUntil(() => answer is not null, speed: 10);
        Service.Get<ShopService>().OnPurchaseItem -= OnAnswer;
        return answer!.Value;
    }

    [Theory]
    [InlineData(Fault.None, true)]
    [InlineData(Fault.Slow, true)]
    [InlineData(Fault.Forbidden, false)]
    [InlineData(Fault.Unreachable, false)]
    [InlineData(Fault.AnswerLost, false)]
    public void A_purchase_is_paid_exactly_once_if_the_server_completes_it(Fault fault, bool isConfirmed)
    {
        var balanceBefore = Balance;
        server.Faults.Fault = fault;
        Assert.Equal(isConfirmed, Buy(GetItem("sc_korvu_xpboost")));
        server.Faults.Fault = Fault.None;
        // The boost adds 300 points to the experience from the next matches.
        Assert.Equal(isConfirmed ? 300 : 0,
            ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerRestedExperience);
        Assert.Equal(fault is Fault.Unreachable or Fault.AnswerLost, Service.Get<ShopService>().IsLastPurchaseUnclear);

        // If the answer was lost, the game does not know the new balance until it reads the inventory again.
        game.PlayUntil(() =>
            game.Wait(PlayFabServerAdapter.CallAsync(new GetInventory())).Currencies.OrderBy(balance => balance.Key)
                .SequenceEqual(ServerService.User.Inventory.VirtualCurrency.OrderBy(balance => balance.Key)),
                speed: 20);
        Assert.Equal(balanceBefore - (isConfirmed || fault == Fault.AnswerLost ? 60 : 0), Balance);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_purchase_the_game_offers_account_linking_unless_it_was_just_declined(bool hasDeclined)
    {
        game.UseGameContext();
        var (thanksPopup, linkingPopup) =
            (Panels.GetPanel<PNL_PurchaseAcknowledgementPopup>(), Panels.GetPanel<PNL_AccountLinking>());
        if (hasDeclined)
        {
            linkingPopup.OfferLinking();
            game.PlayUntil(() => linkingPopup.CurrentState == UIPanel.PanelOnState);
            linkingPopup.CloseUI();
            game.PlayUntil(() => !linkingPopup.Object.IsActive);
        }
        Assert.True(Buy(GetItem("sc_korvu_xpboost")));
        game.PlayUntil(() => thanksPopup.CurrentState == UIPanel.PanelOnState);
        thanksPopup.UI_ConfirmPurchase();
        game.PlayUntil(() => !thanksPopup.Object.IsActive && !PurchasePage.Object.IsActive, speed: 5);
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
            game.PlayUntil(() => server.Faults.LostAnswerCount > 0);
            server.Faults.Fault = Fault.None;
        }));
        Assert.Equal(balanceBefore - 300, Balance);
        Assert.True(ServerService.User.OwnsItem("sc_korvu_cardback1"));
    }

    [Fact]
    public void An_offer_cannot_be_bought_after_it_has_ended()
    {
        var (offer, balanceBefore) = (GetItem("sc_korvu_starterbundle"), Balance);
        Assert.True(offer.expiryTime > DateTime.UtcNow);
        server.Clock.Now += TimeSpan.FromDays(8);
        Assert.False(Buy(offer));
        Assert.Equal(balanceBefore, Balance);
    }

    [Fact]
    public void An_item_cannot_be_bought_if_it_is_too_expensive_or_already_owned()
    {
        game.UseGameContext();
        foreach (var (price, canBuy) in new[] { (Balance, true), (Balance + 1, false) })
        {
            PurchasePage.Setup(ShopItemFactory.GenerateCardBack("back", ("", ""), "", price, 0, false, isOwned: false));
            Assert.Equal((canBuy, !canBuy), (PurchasePage.buyButton.IsInteractable,
                PurchasePage.notEnoughZozoveState.IsActiveSelf));
        }
        PurchasePage.Setup(ShopItemFactory.GenerateCardBack("back", ("", ""), "", 1, 0, false, isOwned: true));
        Assert.False(PurchasePage.buyButton.IsInteractable);
    }

    [Fact]
    public void The_shop_shows_the_catalogue_in_order_and_small_items_in_pairs()
    {
        Assert.Equal([ShopItemCategory.Bundle, ShopItemCategory.Boost, ShopItemCategory.CardPack,
            ShopItemCategory.CardBack],
            Shop.categories.Select(category => category.shopItems[0].GetItemData()!.category));
        var packs = Shop.categories[2].shopItems;
        Assert.Equal([["sc_korvu_cardpack1", "sc_korvu_cardpack2", "sc_korvu_cardpack3"],
            ["sc_korvu_rarepack1", "sc_korvu_rarepack2", "sc_korvu_rarepack3"],
            ["sc_korvu_foilpack1", "sc_korvu_foilpack2", "sc_korvu_foilpack3"]],
            packs.Select(tile => tile.cachedSubCategoryData.Select(item => item.shopID)));
        Assert.All(Service.Get<ShopService>().ConvertCatalogueToShopItems(),
            item => Assert.True(item.IsShopItemImageLoaded && item.IsPurchasePageImageLoaded, item.shopID));

        // A large item does not separate a pair of small items. The next pair stands after it, in a new slot.
        Shop.PopulateShopUI([CreateCardBack(true), CreateCardBack(true), CreateCardBack(true), CreateCardBack(false),
            CreateCardBack(true), CreateCardBack(true)]);
        Assert.Equal([4, 1], Shop.categories[0].smallSlots.Select(slot => slot.ItemsInSlot));
        Assert.Equal(3, Shop.categories[0].smallSlots.Sum(slot => slot.GetItemWidth())
            / Shop.categories[0].shopItems[0].GetItemWidth());

        static ShopItemData CreateCardBack(bool isSmall) =>
            ShopItemFactory.GenerateCardBack("", ("", ""), "", 1, 0, isSmall, false);
    }

    [Fact]
    public void The_chances_of_a_pack_include_all_its_card_pools()
    {
        var packs = ServerService.User.UserContentTitleData.playfabPackRewardData;
        packs.Clear();
        packs.Add(CreatePack(0, CreatePool(4, (0, 800), (1, 200)), CreatePool(1, (1, 700), (2, 300))));
        Assert.Equal([0.64f, 0.3f, 0.06f, 0], GetChances());
        packs.Add(CreatePack(10, CreatePool(1, (3, 1000)), CreatePool(1, (3, 1000))));
        Assert.Equal([0.48f, 0.225f, 0.045f, 0.1f], GetChances());

        static IEnumerable<float> GetChances() =>
            new CardPackPurchasePage_PopulationInfo()
                .GetRarityTable().entries.Select(entry => MathF.Round(entry.entryValue, 4));

        static PlayfabDataClasses.PackRewardData CreatePack(int everyNthPack,
            params List<PlayfabDataClasses.CardPool> pools) =>
            new() { packItemID = "sc_korvu_cardpack", OneinX = everyNthPack, allCardPools = pools };

        static PlayfabDataClasses.CardPool CreatePool(int amount, params (int Rarity, int Chance)[] chances) => new()
        {
            amountRewarded = amount, CardPoolChance =
                [.. chances.Select(row =>
                    new PlayfabDataClasses.CardPoolChance { cardRarity = row.Rarity, chance = row.Chance })],
        };
    }
}
