/*
 * Runs the shop screen: it shows the items by category, opens purchase popups and reports
 * purchases. PopulateShopUI creates a category for each kind of item, and a tap on a tile comes
 * back through the category's events and opens one of two popups. A purchase confirmed there goes
 * through UI_OnPurchaseItem, which blocks input and raises OnPurchaseItem; the handler of that
 * event must answer with ItemPurchased to unblock the screen. The flag popupOpen keeps quick taps
 * from opening a second popup. It is cleared when the popup closes, when the screen is shown or
 * after a short time.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Screens.Shop;

public sealed partial class PNL_Shop : UIPanel
{
    /// <summary>After a popup has opened, further taps on items are ignored for at most this time.</summary>
    const float PopupBlockSeconds = 3;

    /// <summary>
    /// Raised after the input blocker has been switched on. The handler carries out the purchase
    /// and must call ItemPurchased whether it succeeds or fails.
    /// </summary>
    public event Action<ShopItemData>? OnPurchaseItem;

    public SceneObject contentContainer = null!, buyingItemBlocker = null!, shopContentSpacer = null!;
    public Template shopCategoryPrefab = UI_Shop_Category.Template, bundleShopItemPrefab = UI_Shop_Item.Bundle,
        boostShopItemPrefab = UI_Shop_Item.Boost,
        cardPackShopItemPrefab = UI_Shop_Item.Pack, zozoveShopItemPrefab = UI_Shop_Item.Zozove,
        cardBackShopItemPrefab = UI_Shop_Item.CardBack;
    public List<UI_Shop_Category> categories = [];
    public PNL_ShopPurchasePagePopup shopPurchasePagePopup = null!;
    public PNL_SubCategoryPurchasePage shopSubCategoryPurchasePagePopup = null!;
    public bool popupOpen;

    ScrollView itemList = null!;
    SceneObject leftArrow = null!, rightArrow = null!;
    Routine? popupResetRoutine;

    /// <summary>
    /// Replaces everything in the shop. Categories appear in the order of the enum values, while
    /// the items within a category keep their order from the list.
    /// </summary>
    public void PopulateShopUI(List<ShopItemData> items)
    {
        WipeShopItems();
        foreach (var group in items.GroupBy(static item => item.category).OrderBy(static group => group.Key))
        {
            var category = shopCategoryPrefab.Instantiate<UI_Shop_Category>(contentContainer);
            category.OnShopItemSelected += ShopItemSelected;
            category.OnShopSubCategorySelected += ShopSubCategorySelected;
            category.PopulateCategory(group.Key, [.. group], GetShopItemPrefab(group.Key));
            categories.Add(category);
        }
        // New categories are added behind the spacer, so it has to move back to the end of the row
        // each time.
        shopContentSpacer.SiblingIndex = contentContainer.Children.Count - 1;
    }

    public void WipeShopItems()
    {
        foreach (var category in categories)
            category.WipeCategory();
        // OnPopupClosed and OnTurnOn go through this list, so wiped categories must not stay in
        // it.
        categories.Clear();
    }

    /// <summary>
    /// Bundles have no case of their own: they share the default with any category not listed.
    /// </summary>
    public Template GetShopItemPrefab(ShopItemCategory category) => category switch
    {
        ShopItemCategory.Boost => boostShopItemPrefab,
        ShopItemCategory.CardPack => cardPackShopItemPrefab,
        ShopItemCategory.Zozove => zozoveShopItemPrefab,
        ShopItemCategory.CardBack => cardBackShopItemPrefab,
        _ => bundleShopItemPrefab,
    };

    public void ShopItemSelected(ShopItemData item)
    {
        // CheckPopupOpen also sets the flag, so a popup must be opened whenever it returns false.
        if (CheckPopupOpen())
            return;
        shopPurchasePagePopup.Setup(item);
        shopPurchasePagePopup.ShowPopup(_ => OnPopupClosed());
    }

    public void ShopSubCategorySelected(List<ShopItemData> items)
    {
        if (CheckPopupOpen())
            return;
        shopSubCategoryPurchasePagePopup.Setup(items, selectedIndex: 0);
        shopSubCategoryPurchasePagePopup.ShowPopup(_ => OnPopupClosed());
    }

    /// <summary>
    /// Both popups lead here. An item without an ID is ignored before the blocker is switched on,
    /// since no purchase would follow to switch it off.
    /// </summary>
    public void UI_OnPurchaseItem(ShopItemData item)
    {
        if (item.shopID.Length == 0)
            return;
        buyingItemBlocker.SetActive(true);
        OnPurchaseItem?.Invoke(item);
    }

    public void ItemPurchased(bool successful, ShopItemData item)
    {
        buyingItemBlocker.SetActive(false);
        if (successful)
            LogPurchase(item);
    }

    public void OnPopupClosed()
    {
        // The timer of CheckPopupOpen may still be running. The next call stops it before starting
        // another, so an old timer cannot clear the flag of a newer popup.
        popupOpen = false;
        // Removes the items that have expired while the popup was open.
        foreach (var tile in categories.SelectMany(static category => category.shopItems).ToList())
            if (tile.IsActiveAndEnabled)
                tile.ChecksWhenActive();
    }

    public void UI_GoToMainMenu() => FSM_Hub.FSM.ChangeState("MainMenu");

    public void UI_SelectItem() => EventManager.Fire(this, new Au_ZozoveReward());

    protected override void OnInit()
    {
        shopPurchasePagePopup =
            UIPanelService.GetPanel<PNL_ShopPurchasePagePopup>(Hub_UIPanelIds.Shop_PurchasePagePopup);
        shopSubCategoryPurchasePagePopup = UIPanelService.GetPanel<PNL_SubCategoryPurchasePage>();
        shopPurchasePagePopup.OnPurchaseItem += UI_OnPurchaseItem;
        shopSubCategoryPurchasePagePopup.OnPurchaseItem += UI_OnPurchaseItem;
        // The template leaves the blocker active, so it must be switched off before the screen can
        // be used.
        buyingItemBlocker.SetActive(false);
    }

    protected override void OnShowCalled()
    {
        EventManager.Fire(this, new Au_OpenPNLShop());
        World.Audio.Stop(Creatures.UI_MainMenu_KorvuPatController.PatSound);
        popupOpen = false;
    }

    protected override void OnTurnOn()
    {
        // The delay grows before each use, so the tiles appear one after another at 0.15, 0.2,
        // 0.25 seconds and so on. Inactive tiles take up no time.
        var delay = 0.1f;
        foreach (var tile in categories.SelectMany(static category => category.shopItems)
            .Where(static tile => tile.IsActiveAndEnabled))
            tile.PlayEntrance(delay += 0.05f);
    }

    protected override void Update()
    {
        // If all items fit into the list, both arrows stay hidden. Otherwise each one disappears
        // within 1% of its end, so small inaccuracies in the scroll position do not keep it
        // visible.
        var canScroll = RectTransform.Of(contentContainer).Size.X > itemList.Area.Size.X;
        leftArrow.SetActive(canScroll && itemList.ScrolledFraction.X > 0.01f);
        rightArrow.SetActive(canScroll && itemList.ScrolledFraction.X < 0.99f);
    }

    /// <summary>
    /// The content moves against the direction of the arrow. In a list 1000 wide, the right arrow
    /// moves it by -750, so a quarter of the previous view stays visible.
    /// </summary>
    void ScrollPage(int direction) => itemList.ScrollSmoothlyBy(new(-direction * itemList.Area.Size.X * 0.75f, 0));

    static void LogPurchase(ShopItemData item)
    {
        (string, object) productId = (Parameter.productID, item.shopID),
            playerLevel = (Parameter.playerLevel,
                ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel),
            cardCount = (Parameter.cardsOwned, CardService.instance.inventoryCards.allInventoryDataList.Count),
            playTime = (Parameter.totalGamePlayTime, AnalyticsService.TotalGamePlayTime);
        // Bundles and boosts log an event of their own in addition to the general one below. The
        // remaining time is at least 0, as a bundle can expire before its purchase is complete.
        if (item.category == ShopItemCategory.Bundle)
            AnalyticsService.LogEvent(Event.bundleBought, productId, playerLevel,
                (Parameter.bundleTimeRemaining, Math.Max(0, (item.expiryTime - ServerService.Now).TotalSeconds)),
                cardCount, playTime);
        if (item.category == ShopItemCategory.Boost)
            AnalyticsService.LogEvent(Event.xpBoostBought, productId, playerLevel, cardCount, playTime);
        AnalyticsService.LogEvent(Event.Item_Purchased, productId, playerLevel, cardCount, playTime);
    }

    /// <summary>
    /// Prevents quick taps from opening two popups. Returns true if a popup is already opening. Otherwise, the caller
    /// must open a popup now.
    /// </summary>
    bool CheckPopupOpen()
    {
        if (popupOpen)
            return true;
        popupOpen = true;
        // Restarts the time limit, so that each popup gets the full PopupBlockSeconds.
        StopRoutine(popupResetRoutine);
        popupResetRoutine = StartRoutine(DelayedResetPopupOpen());
        return false;
    }

    /// <summary>
    /// Keeps the shop usable if a popup never reports that it has closed.
    /// </summary>
    IEnumerator DelayedResetPopupOpen()
    {
        yield return Wait.Seconds(PopupBlockSeconds);
        popupOpen = false;
    }
}
