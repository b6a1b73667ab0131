/*
 * Runs the deck builder while it is shown, passing input to the managers of its pages and their
 * events back to the deck. SelectDeck sets the deck, and OnShowCalled then subscribes to the
 * managers, prepares them and presses the first tab. Update feeds the cursor, whose presses and
 * releases go to the managers that m_currentMode allows. Tab presses arrive in OnTabPressed, which
 * changes the mode through SetMode or the card filter through ShowCardTab. OnHidden ends the
 * subscriptions.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>The deck builder, in which the player drags cards into a deck and out of it.</summary>
public sealed partial class PNL_DeckBuilding : UIPanel
{
    /// <summary>
    /// While one of these popups is open, Update does nothing, so the pointer can't move cards
    /// behind it.
    /// </summary>
    static readonly PanelID[] InputBlockingPopupIds = [General_UIPanelIds.YesNo, General_UIPanelIds.TextInput,
        General_UIPanelIds.Alert, Hub_UIPanelIds.Matchmaking_ChallengeIncoming];

    readonly CardCursor cursor = new();
    DeckBuilding_CardDisplayManager m_cardDisplayManager = null!;
    DeckBuilding_KorvuPowerDisplayManager m_korvuPowerDisplayManager = null!;
    DeckBuilding_CardBackDisplayManager m_cardBackDisplayManager = null!;
    DeckBuilding_DeckCreationCardSelectionManager m_deckCardSelectionManager = null!;
    DeckBuilding_TabManager m_tabManager = null!;
    DeckBuilding_CardFilterManager m_cardFilterManager = null!;
    DeckBuilding_InfoOverlay m_infoOverlay = null!;
    DeckBuilding_DropZone m_addToDeckDropZone = null!, m_removeFromDeckDropZone = null!;
    SceneObject contentRoot = null!;
    KorvuPicture korvuPortrait = null!;
    /// <summary>
    /// This start value isn't a card mode, so the first tab press in OnShowCalled makes ShowCardTab
    /// call SetMode, which activates the right page.
    /// </summary>
    Mode m_currentMode = Mode.KorvuPowerSelection;
    bool m_waitingForServer, m_unsavedDeckChanges, hasCallbacks, isNewDeck;

    /// <summary>
    /// CardSelection and CardFiltering both show the card page. CardFiltering doesn't mean that the
    /// filter sheet is open, see IsFilterSheetOpen.
    /// </summary>
    public enum Mode { CardSelection = 0, KorvuPowerSelection = 1, CardBackSelection = 2, CardFiltering = 3 }

    /// <summary>
    /// The deck list manager owns the current deck, and this reads it anew on each use.
    /// </summary>
    Deck Deck => m_deckCardSelectionManager.CurrentDeck;

    /// <summary>
    /// Both checks are needed: closing the sheet leaves the mode at CardFiltering, and the screen
    /// then behaves as in CardSelection.
    /// </summary>
    bool IsFilterSheetOpen => m_currentMode == Mode.CardFiltering && m_cardFilterManager.FiltersShowing;

    /// <summary>
    /// Has to come before the panel is shown, because OnShowCalled reads the deck's creature.
    /// </summary>
    public void SelectDeck(Deck deck)
    {
        // The deck is new if no saved deck has its id, which also holds when there are no saved
        // decks.
        isNewDeck = CardService.instance.userDecks.TrueForAll(userDeck => userDeck.id != deck.id);
        m_deckCardSelectionManager.SetDeck(deck);
    }

    /// <summary>
    /// Closes the filter sheet first if it is open, so leaving then takes a second press. Otherwise
    /// it leaves at once only if the deck is full and has no unsaved changes. An unchanged deck
    /// that lacks a card still brings up the question.
    /// </summary>
    public void OnBackButtonPressed()
    {
        EventManager.Fire(this, new Au_Out());
        if (IsFilterSheetOpen)
        {
            m_tabManager.OnTabPressed(DeckBuilding_TabManager.TabType.CardFiltering, isCurrentlyActive: true);
            return;
        }
        if (!m_unsavedDeckChanges && m_deckCardSelectionManager.IsFull)
            OpenDeckSelection();
        else
            m_deckCardSelectionManager.AskToSave(
                () => SaveDeckChanges(Deck).Forget(), OpenDeckSelection, LocIDs.SaveExit_Txt, LocIDs.Exit_Txt);
    }

    /// <summary>
    /// Goes to the main menu without asking about unsaved changes, unlike the back button.
    /// </summary>
    public void ExitPanel()
    {
        FSM_Hub.FSM.ChangeState("MainMenu");
        EventManager.Fire(this, new Au_Out());
    }

    /// <summary>
    /// The order matters: callbacks come first so that events from the managers are heard, then
    /// each manager gets ready, and the tab press comes last because it switches pages and filters
    /// on managers that must be prepared.
    /// </summary>
    protected override void OnShowCalled()
    {
        EventManager.Fire(this, new Au_ShowDeckBuilder());
        base.OnShowCalled();
        AddCallbacks();
        m_unsavedDeckChanges = false;
        cursor.Reset();
        // If the inventory has no such creature, the portrait is left as it was.
        if (KorvuService.instance.GetFullKorvuItemFromInventory(Deck.kavomariID) is { } korvu)
            korvuPortrait.Show(korvu.localData, Creatures.Portraits.Pose.Greeting);
        m_deckCardSelectionManager.OnParentPanelShowCalled();
        m_tabManager.OnParentPanelShowCalled();
        m_cardDisplayManager.OnParentPanelShowCalled();
        m_korvuPowerDisplayManager.OnParentPanelShowCalled();
        m_cardBackDisplayManager.OnParentPanelShowCalled();
        m_cardFilterManager.OnParentPanelShowCalled();
        ShowNumbersOfNewCards();
        m_tabManager.OnTabPressed(DeckBuilding_TabManager.TabType.DisciplineCards, isCurrentlyActive: false);
    }

    protected override void OnHidden()
    {
        // The counts on the tabs are made on showing, so cards seen in this visit no longer count
        // as new in the next.
        NewCards.MarkAllSeen();
        EventManager.Fire(this, new Au_HideDeckBuildingScreen());
        base.OnHidden();
        RemoveCallbacks();
        CardRenderer.Instance.UnloadAllRenders();
    }

    protected override void Update()
    {
        if (m_infoOverlay.IsShowing || m_waitingForServer
            || Array.Exists(InputBlockingPopupIds,
                id => UIPanelService.IsDefined(id) && UIPanelService.PanelIsActive(id)))
            return;
        // On release, the drop zone is searched upwards from the object under the pointer. It is
        // null if there is no object or no zone above it.
        cursor.Update<DeckBuilding_CardBase>(World, OnTilePressed,
            position => OnPointerReleased(World.Pointer.Find(position)?.GetInParents<DeckBuilding_DropZone>()));
        // Runs after the cursor's update, so the managers see this frame's position and button
        // state.
        UpdateDragging();
    }

    /// <summary>
    /// Passes a pressed tile to its manager, but only in a mode that shows this kind of tile. Other
    /// presses are ignored.
    /// </summary>
    void OnTilePressed(DeckBuilding_CardBase tile)
    {
        switch (tile)
        {
            case DeckBuilding_KorvuPower when m_currentMode == Mode.KorvuPowerSelection:
                m_korvuPowerDisplayManager.HitCard(tile, cursor.Position);
                break;
            case DeckBuilding_CardBack when m_currentMode == Mode.CardBackSelection:
                m_cardBackDisplayManager.HitCard(tile, cursor.Position);
                break;
            case DeckBuilding_Card_Amounts when m_currentMode is Mode.CardSelection or Mode.CardFiltering:
                m_cardDisplayManager.HitCard(tile, cursor.Position);
                break;
            // The "or" belongs to the pattern, so the sheet check applies to both modes. Cabinet
            // cards above can be pressed with the sheet open, but UpdateDragging then forbids
            // dragging them.
            case DeckBuilding_CardBanner
                when m_currentMode is Mode.CardSelection or Mode.CardFiltering && !IsFilterSheetOpen:
                m_deckCardSelectionManager.HitCard(tile, cursor.Position);
                break;
        }
    }

    /// <summary>
    /// Ends a press in the managers of the current mode. A null zone counts as outside both
    /// targets.
    /// </summary>
    void OnPointerReleased(DeckBuilding_DropZone? dropZone)
    {
        var isOverDeck = dropZone == m_addToDeckDropZone;
        switch (m_currentMode)
        {
            case Mode.KorvuPowerSelection:
                m_korvuPowerDisplayManager.CursorUp(isOverDeck, Deck);
                break;
            case Mode.CardBackSelection:
                m_cardBackDisplayManager.CursorUp(isOverDeck, Deck);
                break;
            default:
                // The drag may have begun in the cabinet or in the deck, so both managers are
                // told, each with its own target: the deck for cabinet cards, the cabinet for deck
                // cards.
                m_cardDisplayManager.CursorUp(isOverDeck, Deck);
                if (!IsFilterSheetOpen)
                    m_deckCardSelectionManager.CursorUp(dropZone == m_removeFromDeckDropZone, Deck);
                break;
        }
    }

    void UpdateDragging()
    {
        switch (m_currentMode)
        {
            case Mode.KorvuPowerSelection:
                m_korvuPowerDisplayManager.UpdateManager(cursor.m_isCursorDown, cursor.Position,
                    allowCardDragging: true);
                break;
            case Mode.CardBackSelection:
                m_cardBackDisplayManager.UpdateManager(cursor.m_isCursorDown, cursor.Position,
                    allowCardDragging: true);
                break;
            // Covers both card modes. The managers keep updating while the filter sheet is open,
            // only without dragging.
            default:
                m_cardDisplayManager.UpdateManager(cursor.m_isCursorDown, cursor.Position,
                    allowCardDragging: !IsFilterSheetOpen);
                m_deckCardSelectionManager.UpdateManager(cursor.m_isCursorDown, cursor.Position,
                    allowCardDragging: !IsFilterSheetOpen);
                break;
        }
    }

    /// <summary>
    /// Activates the pages before anything refreshes, since OnCardFiltersChanged skips an inactive
    /// card page. CardSelection has no case below because ShowCardTab sets the filter right after.
    /// The field changes last, so code called from here still sees the old mode.
    /// </summary>
    void SetMode(Mode newMode)
    {
        var showsCards = newMode is Mode.CardSelection or Mode.CardFiltering;
        m_cardDisplayManager.Object.SetActive(showsCards);
        m_cardFilterManager.Object.SetActive(showsCards);
        m_korvuPowerDisplayManager.Object.SetActive(newMode == Mode.KorvuPowerSelection);
        m_cardBackDisplayManager.Object.SetActive(newMode == Mode.CardBackSelection);
        m_deckCardSelectionManager.OnDeckBuildingModeChanged(newMode);
        m_cardBackDisplayManager.OnDeckBuildingModeChanged(newMode);
        switch (newMode)
        {
            case Mode.KorvuPowerSelection:
                m_korvuPowerDisplayManager.UpdateAndRefreshPowers(Deck);
                m_cardFilterManager.ShowContent(show: false);
                break;
            case Mode.CardBackSelection:
                m_cardBackDisplayManager.UpdateAndRefreshCardBacks(Deck);
                m_cardFilterManager.ShowContent(show: false);
                break;
            case Mode.CardFiltering:
                m_cardFilterManager.ShowContent(show: true);
                break;
        }
        m_currentMode = newMode;
    }

    void OnTabPressed(DeckBuilding_TabManager.TabType tabType, bool becameActive)
    {
        switch (tabType)
        {
            case DeckBuilding_TabManager.TabType.KorvuPowers:
                SetMode(Mode.KorvuPowerSelection);
                break;
            case DeckBuilding_TabManager.TabType.CardBacks:
                SetMode(Mode.CardBackSelection);
                break;
            case DeckBuilding_TabManager.TabType.CardFiltering:
                // SetMode opens the sheet, and the next call then sets it to what the tab reports.
                // A second press brings becameActive as false, which closes the sheet but keeps
                // the mode.
                if (m_currentMode != Mode.CardFiltering)
                    SetMode(Mode.CardFiltering);
                m_cardFilterManager.ShowContent(becameActive);
                break;
            default:
                ShowCardTab(tabType);
                break;
        }
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Both card modes already show the card page, so switching between card tabs only changes the
    /// card set filter.
    /// </summary>
    void ShowCardTab(DeckBuilding_TabManager.TabType tab)
    {
        if (m_currentMode is not (Mode.CardSelection or Mode.CardFiltering))
            SetMode(Mode.CardSelection);
        m_cardFilterManager.UpdateCardFilter(CardFilterType.CardSet, GetCardSetFilter(tab), updateUI: true);
    }

    /// <summary>
    /// Null means that the tab stands for no card set, and OnCardFiltersChanged then adds no
    /// filter.
    /// </summary>
    static object? GetCardSetFilter(DeckBuilding_TabManager.TabType tab) => tab switch
    {
        DeckBuilding_TabManager.TabType.DisciplineCards => CardSetSimpleEnum.Discipline,
        DeckBuilding_TabManager.TabType.TraitCards => CardSetSimpleEnum.Trait,
        _ => null,
    };

    void OnCardFiltersChanged(Dictionary<CardFilterType, object?> currentFilters)
    {
        if (!currentFilters.ContainsKey(CardFilterType.CardSet)
            && GetCardSetFilter(m_tabManager.CurrentMode) is { } cardSet)
            m_cardFilterManager.UpdateCardFilter(CardFilterType.CardSet, cardSet, updateUI: false);
        if (m_cardDisplayManager.Object.IsActive)
            m_cardDisplayManager.UpdateAndRefreshCards(Deck, currentFilters, m_cardFilterManager.CurrentSortType);
        // The card set itself counts as one filter, so the indicator needs a second: the set alone
        // gives 1 and hides it, the set and one more give 2 and show it.
        m_tabManager.SetFilterTabIndicatorActive(currentFilters.Count > 1);
    }

    static void OpenDeckSelection() =>
        FSM_Hub.FSM.ChangeState("DeckSelection", DeckBuilding_DeckSelectionManager.FocusType.SelectedDeck);

    /// <summary>
    /// The guard keeps a repeated show from subscribing twice, which would make one drop add a card
    /// two times.
    /// </summary>
    void AddCallbacks()
    {
        if (hasCallbacks)
            return;
        hasCallbacks = true;
        m_cardDisplayManager.MoveCardAction += OnCardAddedToDeck;
        m_cardDisplayManager.OnEquipCardAction += OnCardAddedToDeck;
        m_cardDisplayManager.OnUnequipCardAction += OnCardRemovedFromDeck;
        m_korvuPowerDisplayManager.MoveCardAction += OnKorvuPowerAddedToDeck;
        m_korvuPowerDisplayManager.OnEquipCardAction += OnKorvuPowerAddedToDeck;
        m_cardBackDisplayManager.MoveCardAction += OnCardBackSelected;
        m_cardBackDisplayManager.OnEquipCardAction += OnCardBackSelected;
        // Moving a card out of the deck list removes it, whereas the same event of the cabinet
        // managers adds.
        m_deckCardSelectionManager.MoveCardAction += OnCardRemovedFromDeck;
        m_deckCardSelectionManager.OnUnequipCardAction += OnCardRemovedFromDeck;
        m_deckCardSelectionManager.OnEquipCardAction += OnCardAddedToDeck;
        m_deckCardSelectionManager.OnUpdateDeckAction += OnDeckUpdated;
        m_cardFilterManager.OnCardFiltersChanged += OnCardFiltersChanged;
        m_tabManager.OnTabPressedAction += OnTabPressed;
    }

    /// <summary>
    /// Has to mirror AddCallbacks line by line, or a handler stays attached and runs twice after
    /// the next show. Removing a handler that isn't attached does nothing.
    /// </summary>
    void RemoveCallbacks()
    {
        hasCallbacks = false;
        m_cardDisplayManager.MoveCardAction -= OnCardAddedToDeck;
        m_cardDisplayManager.OnEquipCardAction -= OnCardAddedToDeck;
        m_cardDisplayManager.OnUnequipCardAction -= OnCardRemovedFromDeck;
        m_korvuPowerDisplayManager.MoveCardAction -= OnKorvuPowerAddedToDeck;
        m_korvuPowerDisplayManager.OnEquipCardAction -= OnKorvuPowerAddedToDeck;
        m_cardBackDisplayManager.MoveCardAction -= OnCardBackSelected;
        m_cardBackDisplayManager.OnEquipCardAction -= OnCardBackSelected;
        m_deckCardSelectionManager.MoveCardAction -= OnCardRemovedFromDeck;
        m_deckCardSelectionManager.OnUnequipCardAction -= OnCardRemovedFromDeck;
        m_deckCardSelectionManager.OnEquipCardAction -= OnCardAddedToDeck;
        m_deckCardSelectionManager.OnUpdateDeckAction -= OnDeckUpdated;
        m_cardFilterManager.OnCardFiltersChanged -= OnCardFiltersChanged;
        m_tabManager.OnTabPressedAction -= OnTabPressed;
    }
}
