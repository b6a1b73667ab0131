/*
 * Shows one shop item on a tile and reports taps and expiry through events. PopulateItem copies
 * the data to the labels, the image and the badges, and PopulateItems does the same with the first
 * entry of a list that it keeps for the tap. While a list is set, a tap raises
 * OnSubCategorySelected instead of OnItemSelected. ChecksWhenActive compares the expiry time with
 * the server's clock and calls ExpireItem, which hides the tile. Subclasses extend PopulateItem
 * and ChecksWhenActive and call the base method first.
 */
namespace Korvu.Game.Screens.Shop;

/// <summary>A tile in the shop for one item, which may be sold in several amounts.</summary>
public partial class UI_Shop_Item : Component
{
    public event Action<ShopItemData>? OnItemSelected;
    public event Action<List<ShopItemData>>? OnSubCategorySelected;
    public event Action<UI_Shop_Item>? OnItemExpire;

    public RectTransform rectTransform = null!;
    public SceneObject visualsContainer = null!;
    public Button itemButton = null!;
    public UILocLabelBase smallTitle = null!, largeTitle = null!, timeLeftLabel = null!, discountLabel = null!,
        priceLabel = null!, amountLabel = null!;
    public ArtworkImage itemImage = null!;
    public SceneObject? timeLeftContainer;
    public SceneObject oneTimeOnlyContainer = null!, discountContainer = null!;
    public ShopItemData? cachedData;
    public List<ShopItemData> cachedSubCategoryData = [];
    public bool inSubCategoryConfiguration;

    /// <summary>Also true for a bundle that the player has bought.</summary>
    public bool ItemExpired { get; private set; }

    public virtual void PopulateItem(ShopItemData item)
    {
        // Must come first, because UpdateSmallTitle reads cachedData for the combined title.
        cachedData = item;
        // An image that is still loading arrives later through the event; OnDestroy removes that
        // handler.
        if (item.IsShopItemImageLoaded)
            UpdateImage(item.shopItemImageSprite);
        else
            item.OnShopItemImageLoaded += UpdateImage;
        UpdateSmallTitle(item.shopPageTitle);
        UpdateLargeTitle(item.largeTitle);
        UpdateDiscount(item.discountPercent);
        UpdatePrice(item.price, item.CostsZozove);
        UpdateAmount(item.amountOfItem, item.ShouldDisplayAmount);
        ShowTimeLeft(item.showTimeLeft);
        ShowOneTimeOnly(item.oneTimeOnly);
    }

    public void PopulateItems(List<ShopItemData> items)
    {
        (inSubCategoryConfiguration, cachedSubCategoryData) = (true, items);
        // An empty list leaves the labels and the image as they were.
        if (items.Count > 0)
            PopulateItem(items[0]);
        else
            Log.Error("Cannot populate a store item category with no data!");
    }

    public void ExpireItem()
    {
        // A small tile leaves an empty space, so that the tiles beside it do not move.
        (cachedData?.isSmallItem == true && !inSubCategoryConfiguration ? visualsContainer : Object).SetActive(false);
        // Set before the event, because UI_Shop_SmallItemSlot counts the expired tiles in its
        // handler.
        ItemExpired = true;
        OnItemExpire?.Invoke(this);
    }

    public ShopItemData? GetItemData() => cachedData;

    public float GetItemWidth() => rectTransform.Size.X;

    public void UI_OnItemSelected()
    {
        if (inSubCategoryConfiguration)
            OnSubCategorySelected?.Invoke(cachedSubCategoryData);
        else if (cachedData is not null)
            OnItemSelected?.Invoke(cachedData);
    }

    public void UpdateImage(Artwork? picture) => itemImage.Artwork = picture;

    public void UpdateSmallTitle(LocID title)
    {
        // One of the two titles is visible at a time: the large one if the ID is 0, otherwise the
        // small one, which may contain both texts.
        smallTitle.Object.SetActive(title != 0);
        largeTitle.Object.SetActive(title == 0);
        if (title == LocIDs.Shop_BigSmallConcat)
            smallTitle.Set(title, [cachedData!.smallTitle, cachedData.largeTitle]);
        else
            smallTitle.Set(title);
    }

    public void UpdateLargeTitle(LocID title) => largeTitle.Set(title);

    public void UpdateTimeLeft(TimeSpan remainingTime)
    {
        if (timeLeftContainer is null)
            return;
        // Days, Hours and Minutes are the separate parts of the time, not totals: 29.5 hours are
        // shown as 1 day and 5 hours, and 5.5 hours as 5 hours and 30 minutes.
        if (remainingTime.Days <= 0)
            timeLeftLabel.Set(LocIDs.Shop_TimeRemainingHM, [$"{remainingTime.Hours}", $"{remainingTime.Minutes}"]);
        else
            timeLeftLabel.Set(LocIDs.Shop_TimeRemainingDH, [$"{remainingTime.Days}", $"{remainingTime.Hours}"]);
    }

    public void UpdateDiscount(float discountRatio)
    {
        // The value is a fraction: 0.25 is shown as 25, and 0 hides the badge.
        discountContainer.SetActive(discountRatio > 0);
        discountLabel.Set(LocIDs.Shop_Discount, [LocManager.FormatNumber(discountRatio * 100)]);
    }

    public void UpdatePrice(float price, bool costsZozove)
    {
        if (costsZozove)
            priceLabel.SetTextDirectly(() =>
                LocManager.GetTextViaLocHashID(new LocStruct(LocIDs.ShopItem_BundleContent_ZozovePlural,
                    [LocManager.FormatNumber(price)])));
    }

    public void UpdateAmount(int amount, bool isShown)
    {
        amountLabel.Object.SetActive(isShown);
        amountLabel.SetTextDirectly($"{amount}");
    }

    public void ShowTimeLeft(bool isShown) => timeLeftContainer?.SetActive(isShown);

    public void ShowOneTimeOnly(bool isShown) => oneTimeOnlyContainer.SetActive(isShown);

    public virtual void ChecksWhenActive()
    {
        // Items without a visible time limit do not expire here, and a tile that has expired does
        // not raise OnItemExpire again.
        if (cachedData is not { showTimeLeft: true } item || ItemExpired)
            return;
        var remainingTime = item.expiryTime - ServerService.Now;
        if (remainingTime < TimeSpan.Zero)
            ExpireItem();
        UpdateTimeLeft(remainingTime);
    }

    protected override void OnEnable() => ChecksWhenActive();

    protected override void OnDestroy()
    {
        // Without this, the item data would keep the destroyed tile alive and call it when the
        // image arrives. Removing a handler that was not added does nothing.
        if (cachedData is not null)
            cachedData.OnShopItemImageLoaded -= UpdateImage;
    }
}
