/*
 * Fills the purchase popup with one shop item and takes the player from the buy button to the
 * result. Setup stores the item and updates the widgets; pressing the button raises OnPurchaseItem
 * with that item. The result comes back through the event of ShopService, which calls
 * ItemPurchased while the panel is shown. That method opens the acknowledgement popup, whose
 * callback closes this page, after a success by way of the flight animation.
 */
using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Shop;

public partial class PNL_ShopPurchasePagePopup : UIPanel_Popup
{
    /// <summary>
    /// Carries the purchase request out of the panel; the panel itself starts no purchase and
    /// learns the outcome through ItemPurchased.
    /// </summary>
    public event Action<ShopItemData>? OnPurchaseItem;

    public UILocLabelBase lowerTitle = null!, upperTitle = null!, buyButtonItemLabel = null!, priceLabel = null!,
        notEnoughCurrencyLabel = null!,
        descriptionHeading = null!, descriptionBody = null!, amountLabel = null!;
    public Button buyButton = null!;
    public SceneObject notEnoughZozoveState = null!, onBuyParticles = null!;
    public ArtworkImage itemImage = null!;
    public UI_ShopPurchasePageAnimation purchaseAnimation = null!;
    /// <summary>
    /// Null until the first Setup, and a press of the buy button does nothing until then. It also
    /// remembers whose picture event this panel may still be subscribed to.
    /// </summary>
    public ShopItemData? cachedShopItemData;

    ShopService? shopService;
    UILocLabelBase balanceLabel = null!;
    BundleItemPictures? bundleItemPictures;

    static Currency Currency => ServerService.User.Currency;

    public void Setup(ShopItemData item)
    {
        // Must run before the field is overwritten. Otherwise the previous item would keep its
        // handler, and its late picture would replace that of the new item.
        StopWaitingForPicture();
        cachedShopItemData = item;
        if (item.IsPurchasePageImageLoaded)
            UpdateImage(item.purchasePageImageSprite);
        else
            item.OnPurchasePageImageLoaded += UpdateImage;
        // Has to come before UpdatePrice, which can turn the button off but does not turn it on.
        // In the reverse order an item that costs too much could be bought.
        buyButton.IsInteractable = !item.IsAlreadyOwned;
        UpdateTitles(item.largeTitle, item.smallTitle);
        UpdatePrice(item.price, item.CostsZozove);
        UpdateAmount(item.amountOfItem, item.ShouldDisplayAmount);
        UpdateBuyButtonLabel(item);
        // Replaces the text that UpdateBuyButtonLabel has just set, so it must follow that call.
        if (item.IsAlreadyOwned)
            buyButtonItemLabel.Set(LocIDs.Shop_Owned);
        UpdateDescription(item);
        balanceLabel.SetTextDirectly(LocManager.FormatNumber(Currency.Zozove));
    }

    public void UI_OnBackgroundPressed() => ClosePage();

    public void UI_OnCloseButtonPressed() => ClosePage();

    public void UI_BuyButtonPressed()
    {
        if (cachedShopItemData is not { } item)
            return;
        // Blocks a second request while the first is pending. ItemPurchased leaves the button off;
        // the next Setup decides its state anew.
        buyButton.IsInteractable = false;
        onBuyParticles.SetActive(true);
        EventManager.Fire(this, new Au_Confirm());
        OnPurchaseItem?.Invoke(item);
    }

    /// <summary>
    /// Handles the answer to a purchase: removes the waiting panel, stops the sparks, and reads the
    /// balance again, since a purchase may have changed it.
    /// </summary>
    public void ItemPurchased(bool successful, ShopItemData item)
    {
        UIPanelService.RemovePanelFromPopupQueue(General_UIPanelIds.WaitForServer);
        onBuyParticles.SetActive(false);
        balanceLabel.SetTextDirectly(LocManager.FormatNumber(Currency.Zozove));
        var acknowledgementPopup = UIPanelService.GetPanel<PNL_PurchaseAcknowledgementPopup>();
        if (successful)
        {
            acknowledgementPopup.successfulPurchaseLocId =
                item.category is ShopItemCategory.CardPack or ShopItemCategory.Bundle
                ? LocIDs.Shop_PacksPurchased : LocIDs.Shop_PurchaseSuccessful;
            // The page is not closed at once. Closing is handed to the animation as its
            // near-complete callback, so the page stays up while the bought items leave the buy
            // button.
            acknowledgementPopup.Show(purchaseSuccessful: true,
                () => purchaseAnimation.PlayPurchaseFx(item, buyButton.Area.WorldCenter, UI_ClosePopup_Confirm,
                    onComplete: null));
            EventManager.Fire(this, new Au_PurchaseStoreIAP());
        }
        else
        {
            // Without a shop service the pattern does not match, and the plain failure text is
            // used.
            acknowledgementPopup.unsuccessfulPurchaseLocId = shopService is { IsLastPurchaseUnclear: true }
                ? LocIDs.Shop_PurchaseUnclear : LocIDs.Shop_PurchaseUnsuccessful;
            acknowledgementPopup.Show(purchaseSuccessful: false, UI_ClosePopup_Confirm);
            EventManager.Fire(this, new Au_NotEnough());
        }
    }

    public void UpdateImage(Artwork? picture) => itemImage.Artwork = picture;

    public void UpdateTitles(LocID largeTitle, LocID smallTitle)
    {
        var hasTwoTitles = HasTwoTitles(largeTitle, smallTitle);
        upperTitle.Object.Parent!.SetActive(hasTwoTitles);
        if (hasTwoTitles)
            upperTitle.Set(smallTitle);
        lowerTitle.Set(largeTitle);
    }

    /// <summary>
    /// Shows the price and checks it against the balance. A price equal to the balance is
    /// affordable; with a price of 800 and a balance of 40 the button is turned off and the red
    /// price appears.
    /// </summary>
    public void UpdatePrice(float price, bool costsZozove)
    {
        notEnoughZozoveState.SetActive(false);
        if (!costsZozove)
            return;
        LocSubstring[] priceText = [LocManager.FormatNumber(price)];
        priceLabel.Set(LocIDs.ShopItem_BundleContent_ZozovePlural, priceText);
        if (price <= Currency.Zozove)
            return;
        buyButton.IsInteractable = false;
        notEnoughZozoveState.SetActive(true);
        notEnoughCurrencyLabel.Set(LocIDs.ShopItem_BundleContent_ZozovePlural, priceText);
        EventManager.Fire(this, new Au_NotEnough());
    }

    public void UpdateAmount(int amount, bool isShown)
    {
        amountLabel.Object.SetActive(isShown);
        amountLabel.SetTextDirectly($"{amount}");
    }

    public void UpdateBuyButtonLabel(ShopItemData item)
    {
        // An amount of 1 takes the singular name, 5 the plural, both with the number filled in.
        // Items without an amount fall back to their title, or to both titles joined if they
        // differ.
        if (item.amountOfItem > 0)
            buyButtonItemLabel.Set(item.amountOfItem == 1 ? item.itemGroupingNameSingular : item.itemGroupingNamePlural,
                [$"{item.amountOfItem}"]);
        else if (!HasTwoTitles(item.largeTitle, item.smallTitle))
            buyButtonItemLabel.Set(item.largeTitle);
        else
            buyButtonItemLabel.Set(LocIDs.Shop_BigSmallConcat, [item.smallTitle, item.largeTitle]);
    }

    public void UpdateDescription(ShopItemData item)
    {
        descriptionHeading.Set(item.purchasePageDescriptionHeading,
            item.category == ShopItemCategory.Bundle ? [item.smallTitle, item.largeTitle] : null);
        item.PopulateDescriptionBody(descriptionBody);
        // Pages whose template adds no bundle pictures stop here, which also keeps the body
        // margins that their template has set.
        if (bundleItemPictures is null)
            return;
        // Items of another kind give an empty list, which passes through the same steps, so the
        // body moves back up to DescriptionTop after a bundle was shown.
        var bundleItems = (item as BundleItemData)?.bundleItems ?? [];
        bundleItemPictures.Show(bundleItems);
        descriptionBody.Area.Fill(left: 34, bottom: 24, right: 34,
            top: DescriptionTop + (bundleItems.Count > 0 ? BundleItemPictures.Height + 20 : 0));
    }

    protected override void OnInit()
    {
        shopService = Service.TryGet<ShopService>();
        buyButton.OnClick += UI_BuyButtonPressed;
    }

    protected override void OnEnable()
    {
        onBuyParticles.SetActive(false);
        EventManager.Fire(this, new Au_ShowShopPurchasePagePopup());
    }

    protected override void OnShown()
    {
        if (shopService is null)
            return;
        // Removing first keeps a single subscription even if the panel is shown twice without
        // being hidden; removing a handler that is not there has no effect.
        shopService.OnPurchaseItem -= ItemPurchased;
        shopService.OnPurchaseItem += ItemPurchased;
    }

    protected override void OnHidden()
    {
        if (shopService is not null)
            shopService.OnPurchaseItem -= ItemPurchased;
        purchaseAnimation.StopAllAnims();
        StopWaitingForPicture();
    }

    /// <summary>
    /// A small title counts if its id is not 0 and differs from the large one, so an item that
    /// repeats its title shows it once.
    /// </summary>
    static bool HasTwoTitles(int largeTitleId, int smallTitleId) =>
        smallTitleId != 0 && smallTitleId != largeTitleId;

    /// <summary>
    /// Can be called whether or not the panel is waiting, because removing an absent handler does
    /// nothing.
    /// </summary>
    void StopWaitingForPicture()
    {
        if (cachedShopItemData is not null)
            cachedShopItemData.OnPurchasePageImageLoaded -= UpdateImage;
    }

    void ClosePage()
    {
        EventManager.Fire(this, new Au_Out());
        UI_ClosePopup_Cancel();
    }
}
