/*
 * Holds what the shop knows about one item: texts, price, limits, images and whether it was
 * bought. Subclasses supply the description. LoadImageAddressable turns the two picture names into
 * Artwork and reports each through an event, while ItemPurchased records a purchase and announces
 * it. CompareTo gives the order in the shop.
 */
using Korvu.Audio;
using Korvu.Engine.Storage;
using Quorvell.Events;

namespace Korvu.Game.Screens.Shop;

public abstract class ShopItemData : IComparable<ShopItemData>, IComparable
{
    public event Action<Artwork?>? OnShopItemImageLoaded, OnPurchasePageImageLoaded;
    public event Action? OnItemPurchased;

    public string shopID = "";
    public bool hasBeenPurchasedPreviously;
    public ShopItemCategory category;

    /// <summary>Items with the same subcategory share a tile in the shop.</summary>
    public string subCategory = "";

    public bool isSmallItem;
    public LocID itemGroupingNameSingular = 0, itemGroupingNamePlural = 0;
    public string shopItemAddressableName = "BlankShopItem", purchasePageAddressableName = "BlankPurchasePage";
    public Artwork? shopItemImageSprite, purchasePageImageSprite;
    public LocID smallTitle = 0, largeTitle = 0, purchasePageDescriptionHeading = 0,
        purchagePageDescriptionBody = 0, shopPageTitle = 0;
    public DateTime expiryTime;
    public bool showTimeLeft;
    public float price;

    /// <summary>
    /// Set only for packs, although other items cost Zozove, too. <see cref="CostsZozove"/> is right for all items.
    /// </summary>
    public bool purchaseWithZozove;

    /// <summary>A fraction: 0.25 stands for 25%.</summary>
    public float discountPercent;

    public int amountOfItem;
    public bool oneTimeOnly;
    public int priority;

    /// <summary>
    /// Loads no images, so whoever fills the fields calls LoadImageAddressable afterwards.
    /// </summary>
    protected ShopItemData() { }

    protected ShopItemData(ShopItemCategory category, string shopItemAddressableName, string smallTitle,
        string largeTitle, DateTime expiryTime, bool showTimeLeft,
        float price, bool purchaseWithZozove, float discountPercent, int amountOfItem, bool oneTimeOnly)
    {
        (this.category, this.shopItemAddressableName, this.smallTitle, this.largeTitle) =
            (category, shopItemAddressableName, smallTitle, largeTitle);
        (this.expiryTime, this.showTimeLeft, this.price, this.purchaseWithZozove) =
            (expiryTime, showTimeLeft, price, purchaseWithZozove);
        (this.discountPercent, this.amountOfItem, this.oneTimeOnly) = (discountPercent, amountOfItem, oneTimeOnly);
        // Nobody can have subscribed to the events yet, so listeners that come later should check
        // the sprites themselves. The purchase page still has its default name here; after setting
        // another, call the method again.
        LoadImageAddressable();
    }

    public bool IsShopItemImageLoaded => shopItemImageSprite is not null;

    public bool IsPurchasePageImageLoaded => purchasePageImageSprite is not null;

    /// <summary>
    /// Items that share a tile through a subcategory do not show an amount of their own.
    /// </summary>
    public bool ShouldDisplayAmount => subCategory.Length == 0 && amountOfItem > 0;

    public bool CostsZozove => purchaseWithZozove || price > 0;

    /// <summary>
    /// Repeatable items never count as owned, even after a purchase.
    /// </summary>
    public bool IsAlreadyOwned => oneTimeOnly && hasBeenPurchasedPreviously;

    public virtual int CompareTo(ShopItemData? other)
    {
        if (other is null)
            return -1;
        if (category != other.category)
            return category.CompareTo(other.category);
        // Packs with the same subcategory go by amount, 5 before 10, whatever their priority.
        // Everything else goes by priority, lowest first.
        return category == ShopItemCategory.CardPack && subCategory == other.subCategory
            ? amountOfItem.CompareTo(other.amountOfItem)
            : priority.CompareTo(other.priority);
    }

    public int CompareTo(object? other) => CompareTo(other as ShopItemData);

    public abstract void PopulateDescriptionBody(UILocLabelBase label);

    public void LoadImageAddressable()
    {
        // Without a shop name neither image is loaded, no event is raised and the old sprites
        // stay.
        if (shopItemAddressableName.Length == 0)
        {
            Log.Error("Addressable name was null or empty when trying to load shop item image.");
            return;
        }
        // The field is set before the event, so a handler that reads IsShopItemImageLoaded sees
        // the new state. The purchase page's image is not loaded yet at that point.
        shopItemImageSprite = Resources.Load<Artwork>(shopItemAddressableName);
        OnShopItemImageLoaded?.Invoke(shopItemImageSprite);
        purchasePageImageSprite = Resources.Load<Artwork>(purchasePageAddressableName);
        OnPurchasePageImageLoaded?.Invoke(purchasePageImageSprite);
    }

    public void ItemPurchased()
    {
        // Must come before the event, so that handlers already see IsAlreadyOwned as true for an
        // item sold only once.
        hasBeenPurchasedPreviously = true;
        OnItemPurchased?.Invoke();
        EventManager.Fire(this, new Au_PurchaseStoreIAP());
    }
}
