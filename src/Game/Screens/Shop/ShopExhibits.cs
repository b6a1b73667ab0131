using Korvu.Game.Developer.Showroom;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

static class ShopExhibits
{
    [Exhibit("shop-stall")]
    static void ScrolledToStart(ExhibitRoom room) => OpenShop(room);

    /// <summary>The middle of the shop, with an active boost.</summary>
    [Exhibit("shop-middle")]
    static void ScrolledToMiddle(ExhibitRoom room)
    {
        ServerService.User.Inventory.VirtualCurrency[VirtualCurrencies.XPBoost] = 120;
        OpenShop(room).Object.GetInChildren<Engine.Canvases.ScrollView>()!.NormalizedPosition = new(0.56f, 0);
    }

    /// <summary>The right end of the shop, with a card back that the player owns.</summary>
    [Exhibit("shop-end")]
    static void ScrolledToEnd(ExhibitRoom room) =>
        OpenShop(room).Object.GetInChildren<Engine.Canvases.ScrollView>()!.NormalizedPosition = Vector2.One;

    [Exhibit("shop-offer")]
    static void Bundle(ExhibitRoom room) =>
        OpenShop(room).ShopItemSelected(CreateBundle("Master", LocIDs.ShopItem_MasterBundle_SmallTitle, 1500, 27, 41));

    [Exhibit("shop-boost")]
    static void Boost(ExhibitRoom room) => OpenShop(room).ShopItemSelected(CreateBoosts()[1]);

    [Exhibit("shop-card-back")]
    static void CardBack(ExhibitRoom room) => OpenShop(room).ShopItemSelected(CreateCardBacks()[5]);

    [Exhibit("shop-packs")]
    static void ShowPackPage(ExhibitRoom room) =>
        OpenShop(room).ShopSubCategorySelected(CreatePacks(CardPackType.Rare, "sc_korvu_rarepack", 250, 700, 1100));

    [Exhibit("shop-chances")]
    static void Chances(ExhibitRoom room)
    {
        ServerService.User.UserContentTitleData.playfabPackRewardData =
        [
            new()
            {
                packItemID = "sc_korvu_foilpack",
                allCardPools = [CreatePool(3, (0, 700), (1, 225), (2, 60), (3, 15)),
                    CreatePool(2, (0, 640), (1, 260), (2, 80), (3, 20))],
            },
        ];
        OpenShop(room).ShopSubCategorySelected(CreatePacks(CardPackType.Foil, "sc_korvu_foilpack", 350, 1000, 1600));
        room.Panels.GetPanel<PNL_SubCategoryPurchasePage>().ShowRarityPanel();

        static CardPool CreatePool(int amount, params (int Rarity, int Chance)[] chances) => new()
        {
            amountRewarded = amount, CardPoolChance = [.. chances.Select(
                static row => new CardPoolChance { cardRarity = row.Rarity, chance = row.Chance })],
        };
    }

    [Exhibit("shop-too-dear")]
    static void TooExpensive(ExhibitRoom room)
    {
        var shop = OpenShop(room);
        ServerService.User.Currency.Zozove = 40;
        shop.ShopItemSelected(CreateCardBacks()[3]);
    }

    [Exhibit("shop-sold")]
    static void PurchaseSucceeded(ExhibitRoom room) => ShowPurchaseResult(room, true);

    [Exhibit("shop-not-sold")]
    static void PurchaseFailed(ExhibitRoom room) => ShowPurchaseResult(room, false);

    static void ShowPurchaseResult(ExhibitRoom room, bool successful)
    {
        ShowPackPage(room);
        var popup = room.Panels.GetPanel<PNL_PurchaseAcknowledgementPopup>();
        popup.successfulPurchaseLocId = LocIDs.Shop_PacksPurchased;
        popup.Show(successful, static () => { });
    }

    static PNL_Shop OpenShop(ExhibitRoom room)
    {
        ServerService.User.Currency.Zozove = 1860;
        room.Panels.Show(Hub_UIPanelIds.Shop);
        var shop = room.Panels.GetPanel<PNL_Shop>();
        List<ShopItemData> items =
        [
            CreateBundle("Starter", LocIDs.ShopItem_StarterBundle_SmallTitle, 150, 50, 0.2),
            CreateBundle("Apprentice", LocIDs.ShopItem_ApprenticeBundle_SmallTitle, 420, 24, 13),
            CreateBundle("Warrior", LocIDs.ShopItem_WarriorBundle_SmallTitle, 840, 20, 37),
            CreateBundle("Master", LocIDs.ShopItem_MasterBundle_SmallTitle, 1500, 27, 82),
            .. CreateBoosts(), .. CreatePacks(CardPackType.Normal, "sc_korvu_cardpack", 100, 280, 450),
            .. CreatePacks(CardPackType.Rare, "sc_korvu_rarepack", 250, 700, 1100),
            .. CreatePacks(CardPackType.Foil, "sc_korvu_foilpack", 350, 1000, 1600), .. CreateCardBacks(),
        ];
        shop.PopulateShopUI(items);
        return shop;
    }

    static ShopItemData CreateBundle(string name, LocID title, int price, float discountPercent, double daysLeft) =>
        LoadPicture(GenerateBundle("sc_korvu_bundle", ($"Shop/{name}Bundle", $"Shop/{name}Bundle"),
            title, price, DateTime.UtcNow.AddDays(daysLeft), discountPercent / 100, 0, false, false,
            [new(LocIDs.ShopItem_BundleContent_RarePackPlural, 4) { Picture = new PackPicture(CardPackType.Rare) },
                new(LocIDs.ShopItem_BundleContent_FoilPackPlural,
                    3) { Picture = new PackPicture(CardPackType.Foil) }]));

    static List<ShopItemData> CreateBoosts() =>
    [
        LoadPicture(GenerateBoost("sc_korvu_xpboost", ("Shop/XPBoost", "Shop/XPBoost"),
            LocIDs.ShopItem_XPBoost_BigTitle, 60, 300, 0, true)),
        LoadPicture(GenerateBoost("sc_korvu_superxpboost", ("Shop/SuperXPBoost", "Shop/SuperXPBoost"),
            LocIDs.ShopItem_SuperXPBoost_BigTitle, 180, 1000, 1, true)),
    ];

    static List<ShopItemData> CreatePacks(CardPackType type, string idPrefix, params ReadOnlySpan<int> prices)
    {
        var (pictureName, packs) =
            ("Shop/" + (type == CardPackType.Normal ? "Card" : $"{type}") + "Pack", new List<ShopItemData>());
        foreach (var price in prices)
            packs.Add(LoadPicture(GenerateCardPack($"{idPrefix}{packs.Count + 1}", (pictureName, pictureName),
                type, price, true, packs.Count * 2 + 1, false)));
        return packs;
    }

    static List<ShopItemData> CreateCardBacks()
    {
        LocID[] names =
        [
            LocIDs.ShopItem_Cardback_ToTheMoonDescriptionTitle, LocIDs.ShopItem_Cardback_PremiumFurDescriptionTitle,
            LocIDs.ShopItem_Cardback_FullyIntegratedDescriptionTitle,
            LocIDs.ShopItem_Cardback_GoldStandardDescriptionTitle, LocIDs.ShopItem_Cardback_FreshTakeDescriptionTitle,
            LocIDs.ShopItem_Cardback_DojoDeckDescriptionTitle,
            LocIDs.ShopItem_Cardback_Pizza_SliceDescriptionTitle, LocIDs.ShopItem_Cardback_DemonicPowerDescriptionTitle,
            LocIDs.ShopItem_Cardback_KorvHouseDescriptionTitle,
        ];
        return [.. names.Select(static (name, i) =>
            LoadPicture(GenerateCardBack($"sc_korvu_cardback{i + 1}",
                ($"Shop/CardBack{i + 1}", $"Shop/CardBack{i + 1}"),
                name, i == 3 ? 800 : 300, i, true, isOwned: i == 5)))];
    }

    static ShopItemData LoadPicture(ShopItemData item)
    {
        item.LoadImageAddressable();
        return item;
    }
}
