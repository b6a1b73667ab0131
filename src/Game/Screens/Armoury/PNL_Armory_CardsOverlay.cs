/*
 * Controls the armoury's card screen: its two tabs, its filters and the saving of forged or
 * scrapped cards. A filter change arrives in OnCardFiltersChanged, which refreshes the cards and
 * the marks on the tabs. Forging and scrapping both end in SaveCardCraftingChanges, which calls
 * the server and then refreshes the view. Opening the crafting tab drops the Owned filter so that
 * missing cards appear too, and closing it with the same tab restores the filter. The event
 * handlers are attached in OnShowCalled and removed in OnHidden.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.MainMenu;
using Quorvell.Events;

namespace Korvu.Game.Screens.Armoury;

/// <summary>
/// Shows the player's cards, or all cards of the game after a click on the crafting tab. The player can forge and
/// scrap the shown cards.
/// </summary>
public sealed partial class PNL_Armory_CardsOverlay : UIPanel
{
    /// <summary>
    /// These popups can lie over this panel. While one of them is active, Update does not pass the
    /// pointer on to the cards beneath.
    /// </summary>
    static readonly PanelID[] CoveringPopupIds = [General_UIPanelIds.YesNo, General_UIPanelIds.TextInput,
        Hub_UIPanelIds.Matchmaking_ChallengeIncoming];

    Armory_CardDisplayManager m_cardDisplayManager = null!;
    DeckBuilding_CardFilterManager m_cardFilterManager = null!;
    Armory_CardCraftingManager m_cardCraftingManager = null!;
    Armory_CardCraftingOverlay m_cardCraftingOverlay = null!;
    SceneObject m_craftingButtonIndicator = null!, m_filterButtonIndicator = null!;
    Tabs tabs = null!;
    bool m_waitingForServer, m_filtersShowing, m_craftingPanelShowing;

    public void PrepareFirstPageWhileHidden()
    {
        // An open panel is left alone, since loading the first page would throw the player off the
        // current one.
        if (Object.IsActive)
            return;
        m_cardFilterManager.UpdateCardFilter(CardFilterType.Owned, filterObject: null, updateUI: false);
        ShowFirstPage();
    }

    public void OnClick_CardCrafting()
    {
        // The flag still holds the state before the click here, so only opening the tab is logged,
        // not closing it.
        if (!m_craftingPanelShowing)
            AnalyticsService.LogButtonPressed("Cards_Crafting");
        OnCardCraftingButtonPressed();
    }

    public void OnCardCraftingButtonPressed()
    {
        // The manager flips its own state and returns the new one. The two flags are set from that
        // result, so exactly one of them is true afterwards.
        m_craftingPanelShowing = m_cardCraftingManager.ToggleShowContent();
        m_filtersShowing = !m_craftingPanelShowing;
        UpdateSidePanelButtons();
        if (m_craftingPanelShowing)
            m_cardFilterManager.RemoveCardFilter(CardFilterType.Owned, updateUI: true);
        else
            m_cardFilterManager.UpdateCardFilter(CardFilterType.Owned, filterObject: null, updateUI: true);
    }

    public void OnFilterButtonPressed()
    {
        // This guard is needed because ToggleShowContent only flips: calling it while the filters
        // are showing would open the crafting controls instead. The filters themselves are not
        // changed here, so Owned stays off if the crafting tab removed it.
        if (m_filtersShowing)
            return;
        AnalyticsService.LogButtonPressed("Cards_Filters");
        m_craftingPanelShowing = m_cardCraftingManager.ToggleShowContent();
        m_filtersShowing = true;
        UpdateSidePanelButtons();
    }

    public void OnNextPageButtonPressed() => m_cardDisplayManager.GoToNextPage();

    public void OnPreviousPageButtonPressed() => m_cardDisplayManager.GoToPreviousPage();

    public void OnBackButtonPressed()
    {
        // The first press only closes the open filter content. The next one leaves the panel and
        // brings back the navigation bar that PNL_Armory hid.
        if (m_cardFilterManager.FiltersShowing)
        {
            m_cardFilterManager.ShowContent(false);
            return;
        }
        UIPanelService.SetNavBarVisible(true);
        UI_ClosePopup_Confirm();
    }

    /// <param name="cardDeltas">How many copies of each card to add. Negative numbers remove copies.</param>
    public async Task SaveCardCraftingChanges(List<CardIDData> cardIDs, List<int> cardDeltas)
    {
        // The two lists belong together by index. While the flag is set, Update handles no pointer
        // input on the cards, so the player can't start another change there.
        m_waitingForServer = true;
        await ServerCall.Try(() => CardService.instance.CraftOrBurnCards(cardIDs, cardDeltas));
        m_waitingForServer = false;
        // The panel may have been destroyed during the wait for the server, and its managers must
        // not be used then.
        if (!this.IsAlive())
            return;
        m_cardCraftingManager.Refresh();
        m_cardDisplayManager.ReloadCurrentPage(m_cardFilterManager.CurrentFilters,
            m_cardFilterManager.CurrentSortType);
        m_cardCraftingOverlay.Hide();
    }

    protected override void OnShowCalled()
    {
        // Removing a handler that is not attached does nothing, so this pair leaves exactly one
        // subscription even if the panel is shown twice without being hidden.
        m_cardFilterManager.OnCardFiltersChanged -= OnCardFiltersChanged;
        m_cardFilterManager.OnCardFiltersChanged += OnCardFiltersChanged;
        m_cardDisplayManager.CardCraftingAction -= CraftOrScrap;
        m_cardDisplayManager.CardCraftingAction += CraftOrScrap;
        m_cardCraftingManager.MassBurnAction -= ScrapCards;
        m_cardCraftingManager.MassBurnAction += ScrapCards;
        m_cardDisplayManager.OnParentPanelShowCalled();
        m_cardFilterManager.UpdateCardFilter(CardFilterType.Owned, filterObject: null, updateUI: false);
        m_cardFilterManager.OnParentPanelShowCalled();
        // If the crafting tab was open last time, this toggles it shut and puts the Owned filter
        // back, so the panel starts on the browse tab.
        if (m_craftingPanelShowing)
            OnCardCraftingButtonPressed();
        m_cardCraftingManager.Refresh();
    }

    protected override void OnShown()
    {
        m_filtersShowing = true;
        UpdateSidePanelButtons();
        ShowFirstPage();
        // Done last, as filter changes during the steps above may have switched the marks on.
        m_craftingButtonIndicator.SetActive(false);
        m_filterButtonIndicator.SetActive(false);
    }

    protected override void OnHidden()
    {
        m_cardFilterManager.OnCardFiltersChanged -= OnCardFiltersChanged;
        m_cardDisplayManager.CardCraftingAction -= CraftOrScrap;
        m_cardCraftingManager.MassBurnAction -= ScrapCards;
        EventManager.Fire(this, new Au_Out());
    }

    protected override void Update()
    {
        // IsDefined comes first so that PanelIsActive is not asked about a popup that has no
        // definition.
        if (!m_waitingForServer
            && !Array.Exists(CoveringPopupIds, id => UIPanelService.IsDefined(id) && UIPanelService.PanelIsActive(id)))
            m_cardDisplayManager.HandlePointer();
        m_cardDisplayManager.PageArrows.SetActive(!m_cardFilterManager.FiltersShowing);
        // A resized window may have room for more or fewer columns.
        if (m_cardDisplayManager.ColumnCountNeedsUpdate && !m_cardCraftingOverlay.IsShowing)
            m_cardDisplayManager.ReloadCurrentPage(m_cardFilterManager.CurrentFilters,
                m_cardFilterManager.CurrentSortType);
    }

    /// <summary>
    /// Builds a new list on every access, so a list stored in the filters is not shared with later
    /// calls.
    /// </summary>
    static List<CardSetSimpleEnum> ShownCardSets => [CardSetSimpleEnum.Discipline, CardSetSimpleEnum.Trait];

    void ShowFirstPage()
    {
        m_cardFilterManager.UpdateCardFilter(CardFilterType.CardSet, ShownCardSets, updateUI: false);
        m_cardDisplayManager.UpdateAndRefreshCards(m_cardFilterManager.CurrentFilters,
            m_cardFilterManager.CurrentSortType);
    }

    void OnCardFiltersChanged(Dictionary<CardFilterType, object?> filters)
    {
        // If the card set filter has been removed, it is put back, so that clearing the filters
        // doesn't bring in cards of other sets.
        if (!filters.ContainsKey(CardFilterType.CardSet))
            m_cardFilterManager.UpdateCardFilter(CardFilterType.CardSet, ShownCardSets, updateUI: false);
        m_cardDisplayManager.UpdateAndRefreshCards(filters, m_cardFilterManager.CurrentSortType);
        // Owned and CardSet are set by the panel itself and don't count as the player's choice.
        // With just those two both marks are off; without Owned and with one more filter both are
        // on.
        m_filterButtonIndicator.SetActive(filters.Keys.Any(
            static type => type is not (CardFilterType.Owned or CardFilterType.CardSet)));
        m_craftingButtonIndicator.SetActive(!filters.ContainsKey(CardFilterType.Owned));
    }

    /// <summary>
    /// A single card takes the same path as a mass scrap, as two lists with one element each.
    /// </summary>
    void CraftOrScrap(CardIDData cardID, int delta) => SaveCardCraftingChanges([cardID], [delta]).Forget();

    void ScrapCards(List<CardIDData> cardIDs, List<int> deltas) => SaveCardCraftingChanges(cardIDs, deltas).Forget();

    void UpdateSidePanelButtons()
    {
        tabs.SelectedIndex = m_craftingPanelShowing ? 0 : 1;
        m_cardFilterManager.Object.SetActive(!m_craftingPanelShowing);
        EventManager.Fire(this, new Au_In());
    }
}
