/*
 * Turns catalog items into the ShopItemData objects that the shop screen shows. GenerateShopItem
 * picks a generator by item class; the overload that takes an ICatalogItem reads the values with
 * the Get methods and hands them to the overload with plain values, which chooses the texts. Those
 * overloads end in CreateItem, which sets the shared fields before the kind's own. Custom data is
 * read through Read, so a missing key gives a default instead of an error. Ownership, expiry and
 * bundle contents are looked up in ServerService at the time of the call, so later changes do not
 * reach an item that has already been made.
 */
using Korvu.Engine.Storage;
using Newtonsoft.Json.Linq;
using Quorvell.Server;

namespace Korvu.Game.Screens.Shop;

public static class ShopItemFactory
{
    /// <summary>
    /// Custom data keys for an item's name inside a bundle. GetBundleItems takes the plural one for
    /// quantities above 1.
    /// </summary>
    const string SingularNameKey = "BINKey", PluralNameKey = "BINSKey";

    /// <summary>
    /// The numbers matter: GenerateCardPack uses them as the priority of the pack, so changing them
    /// changes the priorities in the shop.
    /// </summary>
    public enum CardPackType { Normal = 0, Rare = 1, Foil = 2 }

    public static ShopItemData GenerateShopItem(ICatalogItem item)
    {
        // Read once here, because each generator needs both picture names.
        var pictureNames = GetAddresses(item);
        // An item class that is not listed gives a blank StandardItemData, without the ID, price
        // or pictures of the catalog item. A new class therefore needs its own case here.
        return item.ItemClass switch
        {
            catalogItemClass_bundleKey => GenerateBundle(item, pictureNames),
            catalogItemClass_boostKey => GenerateBoost(item, pictureNames),
            catalogItemClass_cardpackKey => GenerateCardPack(item, pictureNames, CardPackType.Normal),
            catalogItemClass_rarepackKey => GenerateCardPack(item, pictureNames, CardPackType.Rare),
            catalogItemClass_foilpackKey => GenerateCardPack(item, pictureNames, CardPackType.Foil),
            catalogItemClass_zozoveKey => GenerateZozove(item, pictureNames),
            catalogItemClass_cardBackKey => GenerateCardBack(item, pictureNames),
            _ => new StandardItemData(),
        };
    }

    /// <summary>
    /// Whether the user owns the bundle is asked here, so that the overload below depends only on
    /// its arguments.
    /// </summary>
    public static ShopItemData GenerateBundle(ICatalogItem item, (string Tile, string Page) pictureNames) =>
        GenerateBundle(item.ItemId, pictureNames, GetName(item),
            GetPrice(item).Price, GetExpiry(item), GetDiscount(item), GetPriority(item), IsSmallItem(item),
            ServerService.User.OwnsItem(item.ItemId), GetBundleItems(item));

    /// <summary>
    /// Bundles can be bought once, so isOwned ends up as hasBeenPurchasedPreviously. discountRatio
    /// is a fraction, and discountPercent receives it unchanged: a discount of 25% is stored as
    /// 0.25.
    /// </summary>
    public static ShopItemData GenerateBundle(string shopID, (string Tile, string Page) pictureNames, LocID name,
        float price, DateTime expiry, float discountRatio, int priority, bool isSmall, bool isOwned,
        List<ShopBundleItem> contents) =>
        CreateItem<BundleItemData>(ShopItemCategory.Bundle, shopID, pictureNames, price, priority, isSmall, bundle =>
        {
            (bundle.smallTitle, bundle.largeTitle, bundle.shopPageTitle) =
                (name, LocIDs.ShopItem_Bundle_BigTitle, LocIDs.Shop_BigSmallConcat);
            bundle.purchasePageDescriptionHeading = LocIDs.ShopItem_Bundle_DescriptionTitle;
            (bundle.expiryTime, bundle.showTimeLeft, bundle.discountPercent) = (expiry, true, discountRatio);
            (bundle.oneTimeOnly, bundle.hasBeenPurchasedPreviously, bundle.bundleItems) = (true, isOwned, contents);
        });

    /// <summary>
    /// GetAmount supplies the experience of the boost. It becomes xpBoostAmount, which
    /// XPBoostItemData formats and inserts into its description.
    /// </summary>
    public static ShopItemData GenerateBoost(ICatalogItem item, (string Tile, string Page) pictureNames) =>
        GenerateBoost(item.ItemId, pictureNames, GetName(item), GetPrice(item).Price, GetAmount(item),
            GetPriority(item), IsSmallItem(item));

    public static ShopItemData GenerateBoost(string shopID, (string Tile, string Page) pictureNames, LocID name,
        float price, int experience, int priority, bool isSmall) =>
        CreateItem<XPBoostItemData>(ShopItemCategory.Boost, shopID, pictureNames, price, priority, isSmall, boost =>
        {
            (boost.smallTitle, boost.largeTitle, boost.shopPageTitle) = (name, name, name);
            (boost.purchagePageDescriptionBody, boost.xpBoostAmount) =
                (LocIDs.ShopItem_Boost_DescriptionTitle, experience);
        });

    /// <summary>
    /// Unlike the other kinds, packs do not read a name or a priority from the catalog item, since
    /// both follow from the type. They are also the only kind that passes on the CostsZozove flag
    /// of GetPrice.
    /// </summary>
    public static ShopItemData GenerateCardPack(ICatalogItem item, (string Tile, string Page) pictureNames,
        CardPackType type)
    {
        var (price, costsZozove) = GetPrice(item);
        return GenerateCardPack(item.ItemId, pictureNames, type, price, costsZozove, GetCardPackAmount(item),
            IsSmallItem(item));
    }

    /// <summary>
    /// The priority is the number of the type: 0 for normal, 1 for rare and 2 for foil packs.
    /// </summary>
    public static ShopItemData GenerateCardPack(string shopID, (string Tile, string Page) pictureNames,
        CardPackType type, float price, bool costsZozove, int amount, bool isSmall) =>
        CreateItem<StandardItemData>(
            ShopItemCategory.CardPack, shopID, pictureNames, price, priority: (int)type, isSmall, pack =>
            {
                // Any type other than Rare and Foil gets the texts of the normal pack. The
                // subcategory is fixed text, not a LocID.
                var (subCategory, titleId, bodyId) = type switch
                {
                    CardPackType.Rare =>
                        ("Rare Pack", LocIDs.ShopItem_RarePack_BigTitle, LocIDs.ShopItem_RarePack_DescriptionBody),
                    CardPackType.Foil =>
                        ("Foil Pack", LocIDs.ShopItem_FoilPack_BigTitle, LocIDs.ShopItem_FoilPack_DescriptionBody),
                    _ => ("Card Pack", LocIDs.ShopItem_CardPack_BigTitle, LocIDs.ShopItem_CardPack_DescriptionBody),
                };
                (pack.subCategory, pack.smallTitle, pack.largeTitle, pack.shopPageTitle) =
                    (subCategory, titleId, titleId, titleId);
                (pack.purchasePageDescriptionHeading, pack.purchagePageDescriptionBody) =
                    (LocIDs.ShopItem_Pack_DescriptionTitle, bodyId);
                (pack.itemGroupingNameSingular, pack.itemGroupingNamePlural) =
                    (LocIDs.ShopItem_Pack_ItemGroupingSingular, LocIDs.ShopItem_Pack_ItemGroupingPlural);
                (pack.purchaseWithZozove, pack.amountOfItem) = (costsZozove, amount);
            });

    public static ShopItemData GenerateZozove(ICatalogItem item, (string Tile, string Page) pictureNames) =>
        GenerateZozove(item.ItemId, pictureNames, GetName(item), GetPrice(item).Price, GetAmount(item),
            GetPriority(item), IsSmallItem(item));

    /// <summary>
    /// Only the small title comes from the catalog. The large title and the description are the
    /// same for each amount of Zozove.
    /// </summary>
    public static ShopItemData GenerateZozove(string shopID, (string Tile, string Page) pictureNames, LocID name,
        float price, int amount, int priority, bool isSmall) =>
        CreateItem<StandardItemData>(ShopItemCategory.Zozove, shopID, pictureNames, price, priority, isSmall, zozove =>
        {
            (zozove.smallTitle, zozove.largeTitle, zozove.shopPageTitle) =
                (name, LocIDs.ShopItem_Zozove_BigTitle, LocIDs.Shop_BigSmallConcat);
            (zozove.purchasePageDescriptionHeading, zozove.purchagePageDescriptionBody) =
                (LocIDs.ShopItem_Zozove_DescriptionTitle, LocIDs.ShopItem_Zozove_DescriptionBody);
            (zozove.itemGroupingNameSingular, zozove.itemGroupingNamePlural) =
                (LocIDs.ShopItem_BundleContent_ZozoveSingular, LocIDs.ShopItem_BundleContent_ZozovePlural);
            zozove.amountOfItem = amount;
        });

    public static ShopItemData GenerateCardBack(ICatalogItem item, (string Tile, string Page) pictureNames) =>
        GenerateCardBack(item.ItemId, pictureNames, GetName(item), GetPrice(item).Price, GetPriority(item),
            IsSmallItem(item), ServerService.User.OwnsItem(item.ItemId));

    /// <summary>
    /// Like bundles, card backs can be bought once, so isOwned must tell whether the user has this
    /// one already. The name also serves as the heading of the description.
    /// </summary>
    public static ShopItemData GenerateCardBack(string shopID, (string Tile, string Page) pictureNames, LocID name,
        float price, int priority, bool isSmall, bool isOwned) =>
        CreateItem<StandardItemData>(
            ShopItemCategory.CardBack, shopID, pictureNames, price, priority, isSmall, cardBack =>
            {
                (cardBack.smallTitle, cardBack.largeTitle, cardBack.shopPageTitle) = (name, name, name);
                cardBack.purchasePageDescriptionHeading = name;
                (cardBack.itemGroupingNameSingular, cardBack.itemGroupingNamePlural) =
                    (LocIDs.ShopItem_Cardback_ItemGrouping, LocIDs.ShopItem_Cardback_ItemGrouping);
                cardBack.purchagePageDescriptionBody = LocIDs.ShopItem_Cardback_DescriptionBody;
                (cardBack.oneTimeOnly, cardBack.hasBeenPurchasedPreviously) = (true, isOwned);
            });

    /// <summary>
    /// Each name has its own fallback, so an item with only a tile picture still gets the blank
    /// purchase page. Only a missing name is replaced, not an empty one.
    /// </summary>
    public static (string Tile, string Page) GetAddresses(ICatalogItem item) =>
        (Read<string>(item, "IAKey") ?? "BlankShopItem", Read<string>(item, "PPKey") ?? "BlankPurchasePage");

    /// <summary>
    /// Only a price in Zozove is recognised. An item without one is logged as an error and gets the
    /// price 0 with CostsZozove false, so the caller still receives a result.
    /// </summary>
    public static (float Price, bool CostsZozove) GetPrice(ICatalogItem item)
    {
        if (item.VirtualCurrencyPrices.TryGetValue(VirtualCurrencies.Zozove, out var price))
            return (price, true);
        Log.Error("Unhandled, or no currency in shop item " + item.ItemId);
        return (0, false);
    }

    /// <summary>
    /// Lists the items of the bundle first and its currencies after them. An entry is left out
    /// without a message if the catalog does not know its ID or if it has no name for its quantity:
    /// with a quantity of 3, an item that has only the singular name is skipped.
    /// </summary>
    public static List<ShopBundleItem> GetBundleItems(ICatalogItem bundle)
    {
        var contents = new List<ShopBundleItem>();
        foreach (var (id, quantity) in bundle.BundleItems)
            if (ServerService.Shop.GetCatalogItem(id) is { } item
                && Read<string>(item, quantity > 1 ? PluralNameKey : SingularNameKey) is { } name)
                contents.Add(new(name, quantity) { Picture = Resources.Load<Artwork>(GetAddresses(item).Tile) });
        // Currencies other than Zozove are not listed. The plural name is used for any quantity,
        // even 1.
        foreach (var (currency, quantity) in bundle.BundleCurrencies)
            if (currency == VirtualCurrencies.Zozove)
                contents.Add(new(LocIDs.ShopItem_BundleContent_ZozovePlural, quantity)
                {
                    Picture = Resources.Load<Artwork>("Shop/Zozove"),
                });
        return contents;
    }

    /// <summary>
    /// The catalog holds whole percentages, so 25 becomes 0.25. Without the key, the discount is 0.
    /// </summary>
    public static float GetDiscount(ICatalogItem item) => Read<float>(item, "DiscountKey") / 100;

    /// <summary>
    /// An item without a name gets the LocID 0.
    /// </summary>
    public static LocID GetName(ICatalogItem item) =>
        Read<string>(item, "ItemNameKey") is { } name ? new LocID(name) : 0;

    /// <summary>
    /// Means experience points for boosts and the number of Zozove for Zozove items. It is 0 if the
    /// key is missing.
    /// </summary>
    public static int GetAmount(ICatalogItem item) => Read<int>(item, itemCustomData_amountKey);

    /// <summary>
    /// Adds up the quantities, not the entries: a pack containing 2 of one item and 3 of another
    /// has the amount 5.
    /// </summary>
    public static int GetCardPackAmount(ICatalogItem item) => item.BundleItems.Sum(static content => content.Quantity);

    /// <summary>
    /// The time limit runs separately for each player, counted in days from the creation of the
    /// account. With 7 days, an account created on the 1st at noon loses the offer on the 8th at
    /// noon. If the key or the player profile is missing, the result is DateTime.MinValue. Reading
    /// int? instead of int keeps a missing key apart from 0 days.
    /// </summary>
    public static DateTime GetExpiry(ICatalogItem item) =>
        Read<int?>(item, "ExpiryKey") is { } days
            && ServerService.User.PlayerProfile?.AccountCreationTime is { } accountCreationTime
        ? accountCreationTime.AddDays(days) : DateTime.MinValue;

    public static int GetPriority(ICatalogItem item) => Read<int>(item, "priority");

    public static bool IsSmallItem(ICatalogItem item) => Read<bool>(item, "SmallKey");

    /// <summary>
    /// Makes an item of the given type with the fields that all kinds share.
    /// </summary>
    static T CreateItem<T>(ShopItemCategory category, string shopID, (string Tile, string Page) pictureNames,
        float price, int priority, bool isSmall, Action<T> initialise)
        where T : ShopItemData, new()
    {
        var item = new T
        {
            category = category, shopID = shopID, price = price, priority = priority, isSmallItem = isSmall,
        };
        (item.shopItemAddressableName, item.purchasePageAddressableName) = pictureNames;
        // Runs last, so an initialiser can rely on the shared fields and may overwrite them.
        initialise(item);
        return item;
    }

    /// <summary>
    /// A missing key gives the default of T: null for string and int?, 0 for numbers and false for
    /// bool. A value that is there but cannot be converted to T throws.
    /// </summary>
    static T? Read<T>(ICatalogItem item, string key) =>
        item.CustomData.TryGetValue(key, out var value) ? value.Value<T>() : default;
}
