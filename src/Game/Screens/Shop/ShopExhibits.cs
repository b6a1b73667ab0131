/*
 * Shows the shop in prepared states, without a server, under the names given in the Exhibit
 * attributes. The exhibits start from OpenShop, directly or through another exhibit, which sets
 * the balance, shows the shop and fills it with sample items. They then scroll, select an item or
 * open a popup. The Create methods build the items with ShopItemFactory and pass them through
 * WithPicture to load their pictures. The order matters, because OpenShop overwrites the balance.
 */
using Korvu.Game.Developer.Showroom;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

static class ShopExhibits
{
    /// <summary>
    /// Positions in the list of CreateCardBacks. They are used both to give a card back its special
    /// price or owner and to select it, so the exhibits keep showing the right one.
    /// </summary>
    const int ExpensiveCardBackIndex = 3, OwnedCardBackIndex = 5;

    [Exhibit("shop-stall")]
    static void ScrolledToStart(ExhibitWithoutServer room) => OpenShop(room);

    /// <summary>
    /// The remaining boost is set before OpenShop, so that it is in place when the items are
    /// created and shown.
    /// </summary>
    [Exhibit("shop-middle")]
    static void ScrolledToMiddle(ExhibitWithoutServer room)
    {
        // An earlier boost still lasts for 120 XP, so the shop does not sell another one yet.
        ServerService.User.Inventory.VirtualCurrency[VirtualCurrencies.XPBoost] = 120;
        OpenShop(room).Object.GetInChildren<Engine.Canvases.ScrollView>()!.ScrolledFraction = new(0.56f, 0);
    }

    [Exhibit("shop-end")]
    static void ScrolledToEnd(ExhibitWithoutServer room) =>
        OpenShop(room).Object.GetInChildren<Engine.Canvases.ScrollView>()!.ScrolledFraction = Vector2.One;

    /// <summary>
    /// Creates a bundle of its own for the page, so its 41 days need not agree with the 82 of the
    /// Master bundle in the stall behind it.
    /// </summary>
    [Exhibit("shop-offer")]
    static void Bundle(ExhibitWithoutServer room) =>
        OpenShop(room).ShopItemSelected(CreateBundle(
            "Master", LocIDs.ShopItem_MasterBundle_SmallTitle, price: 1500, discountPercent: 27, daysLeft: 41));

    /// <summary>
    /// Index 1 is the stronger boost, so this depends on the order in CreateBoosts.
    /// </summary>
    [Exhibit("shop-boost")]
    static void Boost(ExhibitWithoutServer room) => OpenShop(room).ShopItemSelected(CreateBoosts()[1]);

    /// <summary>
    /// The selected card back is marked as owned, for which the purchase page disables the buy
    /// button and changes its text.
    /// </summary>
    [Exhibit("shop-card-back")]
    static void CardBack(ExhibitWithoutServer room) =>
        OpenShop(room).ShopItemSelected(CreateCardBacks()[OwnedCardBackIndex]);

    [Exhibit("shop-packs")]
    static void ShowPackPage(ExhibitWithoutServer room) =>
        OpenShop(room).ShopSubCategorySelected(
            CreatePacks(CardPackType.Rare, "sc_korvu_rarepack", prices: [250, 700, 1100]));

    [Exhibit("shop-chances")]
    static void Chances(ExhibitWithoutServer room)
    {
        // The chances must be in place before the page opens, because the page fills its rarity
        // table while it is being set up. The id equals the prefix of the packs created below.
        ServerService.User.UserContentTitleData.playfabPackRewardData =
        [
            new()
            {
                packItemID = "sc_korvu_foilpack",
                allCardPools =
                [
                    CreatePool(cardCount: 3, chances: [(0, 700), (1, 225), (2, 60), (3, 15)]),
                    CreatePool(cardCount: 2, chances: [(0, 640), (1, 260), (2, 80), (3, 20)]),
                ],
            },
        ];
        OpenShop(room).ShopSubCategorySelected(
            CreatePacks(CardPackType.Foil, "sc_korvu_foilpack", prices: [350, 1000, 1600]));
        // Has to come last, since setting up the page hides this panel.
        room.Panels.GetPanel<PNL_SubCategoryPurchasePage>().ShowRarityPanel();

        static CardPool CreatePool(int cardCount, (int Rarity, int Chance)[] chances) => new()
        {
            amountRewarded = cardCount,
            CardPoolChance = [.. chances.Select(
                static entry => new CardPoolChance { cardRarity = entry.Rarity, chance = entry.Chance })],
        };
    }

    [Exhibit("shop-too-dear")]
    static void TooExpensive(ExhibitWithoutServer room)
    {
        var shop = OpenShop(room);
        // Set after OpenShop, which would raise the balance to 1860 again, enough for the price of
        // 800. With 40 the purchase page shows the "not enough" state.
        ServerService.User.Currency.Zozove = 40;
        shop.ShopItemSelected(CreateCardBacks()[ExpensiveCardBackIndex]);
    }

    [Exhibit("shop-sold")]
    static void PurchaseSucceeded(ExhibitWithoutServer room) => ShowPurchaseResult(room, successful: true);

    [Exhibit("shop-not-sold")]
    static void PurchaseFailed(ExhibitWithoutServer room) => ShowPurchaseResult(room, successful: false);

    /// <summary>
    /// Opens the acknowledgement popup directly over the pack page, with no purchase behind it. The
    /// success text therefore has to be set here, and the callback does nothing.
    /// </summary>
    static void ShowPurchaseResult(ExhibitWithoutServer room, bool successful)
    {
        ShowPackPage(room);
        var popup = room.Panels.GetPanel<PNL_PurchaseAcknowledgementPopup>();
        popup.successfulPurchaseLocId = LocIDs.Shop_PacksPurchased;
        popup.Show(successful, static () => { });
    }

    static PNL_Shop OpenShop(ExhibitWithoutServer room)
    {
        // Set before the shop is shown, so that it opens with this balance.
        ServerService.User.Currency.Zozove = 1860;
        room.Panels.Show(Hub_UIPanelIds.Shop);
        var shop = room.Panels.GetPanel<PNL_Shop>();
        List<ShopItemData> items =
        [
            CreateBundle("Starter", LocIDs.ShopItem_StarterBundle_SmallTitle,
                price: 150, discountPercent: 50, daysLeft: 0.2),
            CreateBundle("Apprentice", LocIDs.ShopItem_ApprenticeBundle_SmallTitle,
                price: 420, discountPercent: 24, daysLeft: 13),
            CreateBundle("Warrior", LocIDs.ShopItem_WarriorBundle_SmallTitle,
                price: 840, discountPercent: 20, daysLeft: 37),
            CreateBundle("Master", LocIDs.ShopItem_MasterBundle_SmallTitle,
                price: 1500, discountPercent: 27, daysLeft: 82),
            .. CreateBoosts(),
            .. CreatePacks(CardPackType.Normal, "sc_korvu_cardpack", prices: [100, 280, 450]),
            .. CreatePacks(CardPackType.Rare, "sc_korvu_rarepack", prices: [250, 700, 1100]),
            .. CreatePacks(CardPackType.Foil, "sc_korvu_foilpack", prices: [350, 1000, 1600]),
            .. CreateCardBacks(),
        ];
        shop.PopulateShopUI(items);
        return shop;
    }

    /// <summary>
    /// Takes the discount in percent and passes it on as a fraction, so 27 becomes 0.27. The end is
    /// counted from the current time, which keeps the offers from running out: 0.2 days leave 4
    /// hours and 48 minutes whenever the exhibit is opened.
    /// </summary>
    static ShopItemData CreateBundle(string name, LocID titleId, int price, float discountPercent, double daysLeft) =>
        WithPicture(GenerateBundle("sc_korvu_bundle", (Tile: $"Shop/{name}Bundle", Page: $"Shop/{name}Bundle"),
            titleId, price, DateTime.UtcNow.AddDays(daysLeft), discountPercent / 100,
            priority: 0, isSmall: false, isOwned: false,
            [
                new(LocIDs.ShopItem_BundleContent_RarePackPlural, amount: 4)
                {
                    Picture = new PackPicture(CardPackType.Rare),
                },
                new(LocIDs.ShopItem_BundleContent_FoilPackPlural, amount: 3)
                {
                    Picture = new PackPicture(CardPackType.Foil),
                },
            ]));

    static List<ShopItemData> CreateBoosts() =>
    [
        WithPicture(GenerateBoost("sc_korvu_xpboost", (Tile: "Shop/XPBoost", Page: "Shop/XPBoost"),
            LocIDs.ShopItem_XPBoost_BigTitle, price: 60, experience: 300, priority: 0, isSmall: true)),
        WithPicture(GenerateBoost("sc_korvu_superxpboost", (Tile: "Shop/SuperXPBoost", Page: "Shop/SuperXPBoost"),
            LocIDs.ShopItem_SuperXPBoost_BigTitle, price: 180, experience: 1000, priority: 1, isSmall: true)),
    ];

    /// <summary>
    /// Creates one pack item per price. The count of packs made so far supplies both number and
    /// amount, so three prices give ids ending in 1, 2 and 3 with 1, 3 and 5 packs. The purchase
    /// page relies on the number being the list position plus one.
    /// </summary>
    static List<ShopItemData> CreatePacks(CardPackType type, string idPrefix, ReadOnlySpan<int> prices)
    {
        // The normal type is named Card in the picture path, giving Shop/CardPack; other types use
        // their own name, as in Shop/RarePack.
        var pictureName = "Shop/" + (type == CardPackType.Normal ? "Card" : $"{type}") + "Pack";
        var packs = new List<ShopItemData>();
        foreach (var price in prices)
            packs.Add(WithPicture(GenerateCardPack($"{idPrefix}{packs.Count + 1}",
                (Tile: pictureName, Page: pictureName), type, price,
                costsZozove: true, amount: packs.Count * 2 + 1, isSmall: false)));
        return packs;
    }

    static List<ShopItemData> CreateCardBacks()
    {
        LocID[] titleIds =
        [
            LocIDs.ShopItem_Cardback_ToTheMoonDescriptionTitle, LocIDs.ShopItem_Cardback_PremiumFurDescriptionTitle,
            LocIDs.ShopItem_Cardback_FullyIntegratedDescriptionTitle,
            LocIDs.ShopItem_Cardback_GoldStandardDescriptionTitle, LocIDs.ShopItem_Cardback_FreshTakeDescriptionTitle,
            LocIDs.ShopItem_Cardback_DojoDeckDescriptionTitle,
            LocIDs.ShopItem_Cardback_Pizza_SliceDescriptionTitle, LocIDs.ShopItem_Cardback_DemonicPowerDescriptionTitle,
            LocIDs.ShopItem_Cardback_KorvHouseDescriptionTitle,
        ];
        // Ids and pictures count from 1 but the indexes from 0, so index 3, the expensive one at
        // 800, is sc_korvu_cardback4, and the owned one at index 5 is sc_korvu_cardback6.
        return [.. titleIds.Select(static (titleId, i) =>
            WithPicture(GenerateCardBack($"sc_korvu_cardback{i + 1}",
                (Tile: $"Shop/CardBack{i + 1}", Page: $"Shop/CardBack{i + 1}"),
                titleId, price: i == ExpensiveCardBackIndex ? 800 : 300, priority: i, isSmall: true,
                isOwned: i == OwnedCardBackIndex)))];
    }

    /// <summary>
    /// Starts loading the picture and returns the same item, so that it can wrap a factory call.
    /// The purchase page copes with a picture that is not there yet by waiting for the item's
    /// event.
    /// </summary>
    static ShopItemData WithPicture(ShopItemData item)
    {
        item.LoadImageAddressable();
        return item;
    }
}
