/*
 * Keeps a trial count of one card's copies while the player forges and burns, and reports the
 * difference when the overlay is closed. Show copies the owned count and the Essence balance into
 * an "actual" and a "counter" value each. The forge, burn and undo handlers move the count through
 * ChangeOwnedCount, and RefreshCardValues derives the balance, prices and button states from it.
 * OnCloseButtonPressed hands the net change to the callback given to Show; nothing here stores it.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Armoury;

/// <summary>Lets the player forge and scrap copies of one card.</summary>
public sealed partial class Armory_CardCraftingOverlay : Component
{
    /// <summary>
    /// These limits stop forging only. A player may own more copies than this, and the surplus can
    /// still be burnt.
    /// </summary>
    public const int k_maxNumCardsNonLegendary = 2, k_maxNumCardsLegendary = 1;

    const float SecondsIgnoringClicks = 0.1f;

    SceneObject m_overlayContent = null!;
    DeckBuilding_Card m_card = null!;
    Button m_craftButton = null!, m_dismantleButton = null!;
    UILocLabelTextMesh m_craftCostText = null!, m_dismantleValueText = null!,
        m_essenceBalanceText = null!, basicCardNote = null!;
    SceneObject m_undoBurnButton = null!, m_undoForgeButton = null!;
    Action<int>? m_onCraftingOverlayClosedAction;
    DeckBuilding_CardBase m_cardData = null!;
    /// <summary>
    /// Null when the card has no forging data; both prices then count as 0 and neither action
    /// button can be pressed.
    /// </summary>
    CardForgingData? m_forgeData;
    SmithyBackground background = null!;
    bool m_isShowing;
    PNL_NavBar? navBar;
    /// <summary>
    /// The actual values stay as they were when Show ran, while the counters include the unsaved
    /// steps. A price of -1 means that RefreshCardValues has not run yet for this card.
    /// </summary>
    int m_currentCraftCost, m_currentDismantleValue, m_numOwnedActual, m_numOwnedCounter, m_essenceBalanceActual,
        m_essenceBalanceCounter;

    /// <summary>
    /// Stays true for a moment after <see cref="Hide"/>, so that the cards behind ignore the closing click.
    /// </summary>
    public bool IsShowing => m_isShowing;

    Card Card => m_cardData.UICardData!.Card;

    /// <summary>
    /// Positive after forging, negative after burning: a card opened with 2 copies and burnt once
    /// gives 1 - 2 = -1.
    /// </summary>
    int UnsavedCountChange => m_numOwnedCounter - m_numOwnedActual;

    /// <summary>
    /// The card data and counters have to be set before the Card property and RefreshCardValues
    /// read them. The selected card must have UICardData.
    /// </summary>
    public void Show(DeckBuilding_CardBase selectedUICard, Action<int> onCraftingOverlayClosedAction)
    {
        m_isShowing = true;
        navBar = Service.Get<UIPanelService>().GetPanels<PNL_NavBar>().FirstOrDefault();
        SetNavBarBlocked(true);
        EventManager.Fire(this, new Au_ShowDeckBuildCard());
        (m_cardData, m_onCraftingOverlayClosedAction) = (selectedUICard, onCraftingOverlayClosedAction);
        m_currentCraftCost = m_currentDismantleValue = -1;
        m_numOwnedActual = m_numOwnedCounter = selectedUICard.NumOwned;
        m_essenceBalanceActual = m_essenceBalanceCounter = ServerService.User.Currency.Essence;
        m_forgeData = CardService.instance.GetCardForgingData(Card.currentId.id);
        m_card.Refresh(selectedUICard.UICardData, amount: m_numOwnedCounter, numOwned: m_numOwnedCounter);
        m_card.RefreshTraitDisplay(selectedUICard.UICardData!);
        // The warning appears when no korvu in the player's list can play the card, which includes
        // an empty list.
        unplayableCardWarning.SetActive(!KorvuService.instance.GetFullKorvuInventoryItemList().Exists(CanPlayCard));
        m_overlayContent.SetActive(true);
        PlayEntrance();
        RefreshCardValues();
    }

    /// <summary>
    /// Reports nothing to the callback, so unsaved steps are dropped unless OnCloseButtonPressed
    /// has passed them on before.
    /// </summary>
    public void Hide()
    {
        m_overlayContent.SetActive(false);
        SetNavBarBlocked(false);
        StartRoutine(FinishHiding());
    }

    /// <summary>
    /// Doesn't check the copy limit or the balance itself; RefreshCardValues enforces both by
    /// making the button non-interactable.
    /// </summary>
    public void OnForgeButtonPressed()
    {
        EventManager.Fire(this, new Au_In());
        background.PlayHammerBlow();
        ChangeOwnedCount(1);
    }

    public void OnBurnButtonPressed()
    {
        EventManager.Fire(this, new Au_In());
        PlayBurnEffect();
        ChangeOwnedCount(-1);
    }

    /// <summary>
    /// Takes back one step per press: a change of +2 gives -1 and a change of -1 gives +1.
    /// </summary>
    public void OnUndoButtonPressed() => ChangeOwnedCount(-Math.Sign(UnsavedCountChange));

    /// <summary>
    /// With no net change it hides the overlay itself. Otherwise it only informs the callback, and
    /// the content stays visible until Hide is called or the component is disabled.
    /// </summary>
    public void OnCloseButtonPressed()
    {
        EventManager.Fire(this, new Au_Out());
        if (UnsavedCountChange == 0)
        {
            m_onCraftingOverlayClosedAction?.Invoke(0);
            Hide();
            return;
        }
        // Only burning can take cards out of decks, so forging skips the lookup. If decks are
        // affected, the player has to confirm first; until then the callback isn't invoked and the
        // trial count is kept.
        var affectedDeckNames = UnsavedCountChange < 0
            ? CardService.instance.GetAffectedDeckNamesFromBurningCard(Card.currentId, -UnsavedCountChange) : [];
        if (affectedDeckNames.Count == 0)
            m_onCraftingOverlayClosedAction?.Invoke(UnsavedCountChange);
        else
            Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
                .Show(LocIDs.Armory_CardCrafting_BurnWarning,
                    LocIDs.Armory_CardCrafting_BurnWarningBody,
                    () => m_onCraftingOverlayClosedAction?.Invoke(UnsavedCountChange),
                    bodyExtraText: string.Join(", ", affectedDeckNames)).Forget();
    }

    /// <summary>
    /// Clears the flag at once instead of waiting for FinishHiding, and unblocks the navigation bar
    /// in case the overlay was still open.
    /// </summary>
    protected override void OnDisable()
    {
        m_overlayContent.SetActive(false);
        m_isShowing = false;
        SetNavBarBlocked(false);
    }

    bool CanPlayCard(FullKorvuItem korvu) =>
        korvu.playfabData.kavomariAttributes.Contains(Card.cardSetID)
        || korvu.playfabData.diciplineID == Card.cardSetID;

    /// <summary>
    /// The bar may be missing or already destroyed, for instance when OnDisable runs before any
    /// Show; the call then does nothing.
    /// </summary>
    void SetNavBarBlocked(bool isBlocked) => navBar.NullIfDestroyed()?.SetOverlayBlockerActive(isBlocked);

    void ChangeOwnedCount(int change)
    {
        m_numOwnedCounter += change;
        RefreshCardValues();
        PlayPop(m_card.m_amountText!.Object, 1.5f);
    }

    /// <summary>
    /// Recomputes everything from the counters, so it can run after any change without depending on
    /// what was shown before.
    /// </summary>
    void RefreshCardValues()
    {
        var maxCopyCount = m_cardData.UICardData!.Rarity?.rarityType == CardRarityEnum.Legendary
            ? k_maxNumCardsLegendary : k_maxNumCardsNonLegendary;
        var isBasicCard = Card.IsBaseDiscpline;
        var (craftCost, dismantleValue) = m_forgeData is not { } prices ? (0, 0)
            : Card.currentId.isGold ? (prices.forgingCostGold, prices.burnValueGold)
            : (prices.forgingCost, prices.burnValue);
        // With 320 Essence, a cost of 100 and a burn value of 25, two forges leave 320 - 2 * 100 =
        // 120, and one burn gives 320 + 25 = 345.
        m_essenceBalanceCounter = m_essenceBalanceActual
            - UnsavedCountChange * (UnsavedCountChange > 0 ? craftCost : dismantleValue);
        // Until the player closes the card, forging and scrapping undo each other without a loss.
        m_currentCraftCost = UnsavedCountChange < 0 ? dismantleValue : craftCost;
        // With the same prices, one unsaved forge makes burning return 100 instead of 25, and one
        // unsaved burn makes forging cost 25.
        m_currentDismantleValue = UnsavedCountChange > 0 ? craftCost : dismantleValue;

        var canChangeCopyCount = !isBasicCard && m_forgeData is not null;
        var (canForge, canBurn) = (canChangeCopyCount && m_numOwnedCounter < maxCopyCount,
            canChangeCopyCount && m_numOwnedCounter > 0);
        // Lack of Essence disables the button but leaves its price visible, whereas reaching the
        // copy limit hides the price as well.
        m_craftButton.IsInteractable = canForge && m_essenceBalanceCounter >= m_currentCraftCost;
        m_dismantleButton.IsInteractable = canBurn;
        foreach (var button in (ReadOnlySpan<Button>)[m_craftButton, m_dismantleButton])
            button.Object.SetActive(!isBasicCard);
        basicCardNote.Object.SetActive(isBasicCard);
        SetPriceVisible(m_craftCostText, canForge);
        SetPriceVisible(m_dismantleValueText, canBurn);
        m_craftCostText.SetTextDirectly($"-{LocManager.FormatNumber(m_currentCraftCost)}");
        m_dismantleValueText.SetTextDirectly($"+{LocManager.FormatNumber(m_currentDismantleValue)}");
        m_essenceBalanceText.SetTextDirectly(LocManager.FormatNumber(m_essenceBalanceCounter));
        m_undoForgeButton.SetActive(UnsavedCountChange > 0);
        m_undoBurnButton.SetActive(UnsavedCountChange < 0);
        m_card.m_amountText!.SetTextDirectly($"×{m_numOwnedCounter}");
    }

    IEnumerator FinishHiding()
    {
        yield return Wait.Seconds(SecondsIgnoringClicks);
        m_isShowing = false;
    }
}
