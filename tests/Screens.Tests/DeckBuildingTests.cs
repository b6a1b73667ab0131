/*
 * Runs the deck-building panel in an exhibit world without a server and checks dragging, filters,
 * search, sorting, tabs and card backs. The constructor selects a deck, shows the panel and lets
 * its animations end, so a test starts from a ready panel. Tests look up the managers below the
 * panel's object, call their handlers with invented pointer positions and read the outcome from
 * the current deck or the listed cards. Where a change needs time to settle, the test has to run
 * frames itself.
 */
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Decks;
using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Screens.Tests;

public sealed class DeckBuildingTests : IDisposable
{
    /// <summary>
    /// One unit beyond the threshold, so a sideways move of this size starts a drag.
    /// MinDragDistance - 1 is the threshold itself, which must not start one.
    /// </summary>
    const float MinDragDistance = DeckBuilding_CardDragManagerBase.k_cardDragXThreshold + 1;

    readonly World world = new();
    readonly GameWindow window;
    readonly PNL_DeckBuilding panel;

    /// <summary>
    /// xUnit creates a new instance for each test, so each one gets its own world, window and
    /// panel.
    /// </summary>
    public DeckBuildingTests()
    {
        window = new GameWindow(world, width: 640, height: 360);
        var room = new ExhibitWithoutServer(world);
        panel = room.Panels.GetPanel<PNL_DeckBuilding>();
        panel.SelectDeck(new Deck(CardService.instance.userDecks[0]));
        room.Panels.Show(panel.PanelId);
        FinishAnimations();
    }

    /// <summary>
    /// Looked up again on each access. The ! only silences the compiler: a missing manager shows up
    /// as a null reference where it is used.
    /// </summary>
    DeckBuilding_CardDisplayManager CardList => panel.Object.GetInChildren<DeckBuilding_CardDisplayManager>()!;

    DeckBuilding_DeckCreationCardSelectionManager DeckEditor =>
        panel.Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!;

    /// <summary>
    /// Read from the editor each time, so an assertion sees the deck the editor holds at that
    /// moment.
    /// </summary>
    Deck Deck => DeckEditor.CurrentDeck;

    public void Dispose()
    {
        // Static state outlives the test object, so it is reset here to keep one test from
        // influencing the next.
        GameFrameworkBootstrapper.ResetStatics();
        window.Dispose();
        world.Dispose();
    }

    [Fact]
    public void A_card_can_be_dragged_into_the_deck_up_to_its_maximum_number_of_copies()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
        // With a limit of exactly 2, the loop fills the deck to the maximum: the count goes to 1,
        // then 2, and the third drag below must change nothing.
        var tile = FindTile(maxCopies: 2);
        for (var copyCount = 1; copyCount <= 2; copyCount++)
        {
            Drag(CardList, tile);
            Assert.Equal(copyCount, Deck.GetNumCards());
        }
        Assert.False(tile.AvailableToDrag);
        Drag(CardList, tile);
        Assert.Equal(2, Deck.GetNumCards());
    }

    [Fact]
    public void A_card_leaves_the_deck_only_if_it_is_dropped_on_the_card_list_and_can_then_be_added_again()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
        var tile = FindTile(maxCopies: 2);
        Drag(CardList, tile);
        Drag(CardList, tile);
        Assert.False(tile.AvailableToDrag);

        // The deck holds two copies of a single card, so the first banner found belongs to that
        // card.
        var banner = DeckEditor.Object.GetInChildren<DeckBuilding_CardBanner>()!;
        // Starts a real drag but releases it outside the drop zone, so both copies stay. Only the
        // drop inside the zone takes one out, which makes the tile available again.
        Drag(DeckEditor, banner, inDropZone: false);
        Assert.Equal(2, Deck.GetNumCards());
        Drag(DeckEditor, banner);
        Assert.Equal(1, Deck.GetNumCards());
        Assert.True(tile.AvailableToDrag);
    }

    [Fact]
    public void Auto_fill_completes_the_deck()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
        // Adds one card directly, without a drag, so that auto-fill has to complete a deck that is
        // already begun.
        DeckEditor.AddCardToDeck(CardList.Object.GetInChildren<DeckBuilding_Card_Amounts>()!);
        DeckEditor.OnAutoFillButtonPressed();
        Assert.True(Deck.IsValid(CardService.instance));
    }

    [Fact]
    public void Short_and_vertical_drags_do_not_move_a_card()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
        var tile = CardList.Object.GetInChildren<DeckBuilding_Card_Amounts>()!;
        CardList.HitCard(tile, cursorPos: default);
        // MinDragDistance - 1 is exactly k_cardDragXThreshold, which checks the border: the
        // pointer has to move farther than the threshold.
        CardList.UpdateManager(cursorDown: true, new(MinDragDistance - 1, 0, 0), allowCardDragging: true);
        Assert.False(CardList.IsDragging);
        // A pointer that first moves up or down scrolls the list, even if it moves sideways later.
        CardList.UpdateManager(cursorDown: true, new(0, 26, 0), allowCardDragging: true);
        CardList.UpdateManager(cursorDown: true, new(40, 26, 0), allowCardDragging: true);
        Assert.False(CardList.IsDragging);
    }

    [Fact]
    public void A_reopened_card_list_has_forgotten_the_pressed_card()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
        // Holds one reference while the object is switched off and on, so the press and the later
        // move reach the same manager.
        var cardList = CardList;
        cardList.HitCard(cardList.Object.GetInChildren<DeckBuilding_Card_Amounts>()!, cursorPos: default);
        // No release of the pointer is sent, so only switching the object off and on can clear the
        // pressed card. Without that, the move below would be long enough to start a drag.
        cardList.Object.SetActive(false);
        cardList.Object.SetActive(true);
        cardList.UpdateManager(cursorDown: true, new(MinDragDistance, 0, 0), allowCardDragging: true);
        Assert.False(cardList.IsDragging);
    }

    [Fact]
    public void Each_tab_lists_the_cards_of_its_kind()
    {
        // No tab is selected first, so this also checks that the panel opens with the discipline
        // cards.
        Assert.All(GetListedCards(), card => Assert.Equal(CardSetSimpleEnum.Discipline, card.Set!.cardSetSimpleEnum));
        SelectTab(TabType.TraitCards);
        Assert.All(GetListedCards(), card => Assert.Equal(CardSetSimpleEnum.Trait, card.Set!.cardSetSimpleEnum));
    }

    [Fact]
    public void The_mana_filter_3_lists_only_that_cost_but_the_filter_7_includes_higher_costs()
    {
        var filters = panel.Object.GetInChildren<DeckBuilding_CardFilterManager>()!;
        SelectTab(TabType.TraitCards);
        filters.UpdateCardFilter(CardFilterType.ManaCost, 3, updateUI: true);
        Assert.All(GetListedCards(), card => Assert.Equal(3, card.ManaCost));
        // The new value replaces the 3. If cards of cost 3 were still listed, they would fall
        // outside the range from 7 to 10 and fail the test.
        filters.UpdateCardFilter(CardFilterType.ManaCost, 7, updateUI: true);
        Assert.All(GetListedCards(), card => Assert.InRange(card.ManaCost, 7, 10));
    }

    [Fact]
    public void Clearing_the_filters_lists_all_cards_of_the_tab_again()
    {
        var filters = panel.Object.GetInChildren<DeckBuilding_CardFilterManager>()!;
        SelectTab(TabType.TraitCards);
        // Kept as a number, because the list itself changes with the filters.
        var initialCardCount = CardList.CurrentCards.Count;
        filters.UpdateCardFilter(CardFilterType.ManaCost, 7, updateUI: true);
        filters.OnClearFiltersButtonPressed();
        Assert.Equal(initialCardCount, CardList.CurrentCards.Count);
    }

    [Fact]
    public void A_search_finds_a_card_by_its_description()
    {
        const int searchTextLength = 9;
        var filters = panel.Object.GetInChildren<DeckBuilding_CardFilterManager>()!;
        SelectTab(TabType.TraitCards);
        // The description must be longer than the search text, so that the slice below is only its
        // end. From a description of 20 characters, [^9..] takes those at index 11 to 19.
        var cardToFind = GetListedCards()
            .Find(static card => KorvuStringGenerator.GetCardDesc(card.Card.currentId.id).Length > searchTextLength)!;
        var endOfDescription = KorvuStringGenerator.GetCardDesc(cardToFind.Card.currentId.id)[^searchTextLength..];
        // Upper case shows that the search ignores case, and the end of the text shows that a
        // match need not be at the start.
        filters.UpdateCardFilter(CardFilterType.SearchString, endOfDescription.ToUpperInvariant(), updateUI: true);
        Assert.Contains(GetListedCards(), card => card.Name == cardToFind.Name);
    }

    [Fact]
    public void A_search_finds_a_standard_card_by_its_name_unless_only_gold_cards_are_listed()
    {
        var filters = panel.Object.GetInChildren<DeckBuilding_CardFilterManager>()!;
        SelectTab(TabType.TraitCards);
        var name = GetListedCards()[0].Name;
        filters.UpdateCardFilter(CardFilterType.SearchString, name.ToUpperInvariant(), updateUI: true);
        Assert.Contains(GetListedCards(), card => card.Name == name);
        // The search text stays in force, so this filter narrows its hits to none. GetListedCards
        // can't be used for the check, as it fails on an empty list.
        filters.UpdateCardFilter(CardFilterType.Gold, true, updateUI: true);
        Assert.Equal(0, CardList.Grid.Count);
    }

    [Fact]
    public void The_search_field_cuts_its_text_to_15_characters()
    {
        var search = panel.Object.GetInChildren<DeckBuilding_CardFilterSearch>()!;
        // This text has 16 characters, so just the final "s" is lost.
        search.m_inputField.Text = "no card has this";
        Assert.Equal("no card has thi", search.m_inputField.Text);
    }

    [Fact]
    public void A_search_starts_with_Enter_and_ends_only_with_the_clear_button()
    {
        var search = panel.Object.GetInChildren<DeckBuilding_CardFilterSearch>()!;
        var initialCardCount = CardList.CurrentCards.Count;
        // With 14 characters the text stays below the limit of 15 and is searched for in full.
        // Setting it must not filter yet; that takes the submit below.
        search.m_inputField.Text = "no card has it";
        Assert.Equal(initialCardCount, CardList.CurrentCards.Count);
        search.OnTextSubmit(search.m_inputField.Text);
        Assert.Empty(CardList.CurrentCards);
        search.OnTextSubmit("");
        Assert.Empty(CardList.CurrentCards);
        // The list was still empty just before this press, so the button alone brings the cards
        // back.
        search.OnClearSearchButtonPressed();
        Assert.Equal(initialCardCount, CardList.CurrentCards.Count);
    }

    [Fact]
    public void A_card_back_is_chosen_by_dragging_and_not_by_a_tap()
    {
        SelectTab(TabType.CardBacks);
        FinishAnimations();
        var cardBacks = panel.Object.GetInChildren<DeckBuilding_CardBackDisplayManager>()!;
        // Takes a card back that is not selected, since choosing the current one would leave the
        // deck unchanged and prove nothing.
        var tile = cardBacks.Content.GetAllInChildren<DeckBuilding_CardBack>().First(static tile => !tile.IsSelected);
        var previousCardBack = Deck.cardBack;
        // A press and a release without a move in between make up the tap.
        cardBacks.HitCard(tile, cursorPos: default);
        cardBacks.CursorUp(inDropZone: false, Deck);
        FinishAnimations();
        Assert.Equal(previousCardBack, Deck.cardBack);
        Drag(cardBacks, tile);
        Assert.Equal(tile.m_cardBackData!.cardBackID, Deck.cardBack);
    }

    [Fact]
    public void The_deck_builder_opens_with_the_discipline_cards_even_if_other_cards_are_new()
    {
        // First nothing is new, then the trait cards alone get a purchase date far ahead. A panel
        // that opened on the tab with new cards would therefore choose the traits.
        NewCards.MarkAllSeen();
        foreach (var card in CardService.instance.inventoryCards.allInventoryDataList)
            if (CardService.instance.GetUICardData(card.catalogCard.card.currentId)!.Set!.cardSetSimpleEnum
                == CardSetSimpleEnum.Trait)
                card.playfabInventoryCardData!.PurchaseDate = new(2030, 1, 1);
        // The panel was already open when the cards changed, so it is closed and opened again to
        // make it choose its tab anew.
        panel.UIPanelService.Hide(panel.PanelId);
        FinishAnimations();
        panel.UIPanelService.Show(panel.PanelId);
        Assert.Equal(TabType.DisciplineCards, panel.Object.GetInChildren<DeckBuilding_TabManager>()!.CurrentMode);
    }

    [Fact]
    public void One_press_closes_the_filters_even_after_another_tab_was_selected()
    {
        var tabs = panel.Object.GetInChildren<DeckBuilding_TabManager>()!;
        var filters = panel.Object.GetInChildren<DeckBuilding_CardFilterManager>()!;
        tabs.OnTabPressed(TabType.CardFiltering, isCurrentlyActive: false);
        tabs.OnTabPressed(TabType.TraitCards, isCurrentlyActive: false);
        Assert.True(filters.FiltersShowing);
        // The filter tab still counts as active although the traits were selected after it, so
        // this press has to close the filters rather than open them again.
        tabs.OnTabPressed(TabType.CardFiltering, isCurrentlyActive: true);
        Assert.False(filters.FiltersShowing);
    }

    [Fact]
    public void The_sort_button_switches_between_four_orders()
    {
        var sorter = panel.Object.GetInChildren<DeckBuilding_CardSorter>()!;
        var orders = new List<(CardFilterType, bool)>();
        // Records the orders in the sequence they are announced, so a skipped, repeated or swapped
        // order fails the comparison.
        sorter.OnSortTypeChangedAction += order => orders.Add((order.sortType, order.ascending));
        for (var i = 0; i < 4; i++)
            sorter.OnTap();
        Assert.Equal([(CardFilterType.ManaCost, false), (CardFilterType.Rarity, true), (CardFilterType.Rarity, false),
            (CardFilterType.ManaCost, true)], orders);
    }

    void SelectTab(TabType type) =>
        panel.Object.GetInChildren<DeckBuilding_TabManager>()!.OnTabPressed(type, isCurrentlyActive: false);

    /// <summary>
    /// Needs an exact match of the limit; First throws if no tile in the list has it.
    /// </summary>
    DeckBuilding_Card_Amounts FindTile(int maxCopies) =>
        CardList.Object.GetAllInChildren<DeckBuilding_Card_Amounts>()
            .First(tile => tile.UICardData!.Card.maxCopies == maxCopies);

    /// <summary>
    /// Checks for an empty list first, because Assert.All passes when there is nothing to check.
    /// Each inventory entry is then resolved to its UI data through CardService.
    /// </summary>
    List<UI_CardData> GetListedCards()
    {
        Assert.NotEmpty(CardList.CurrentCards);
        return CardList.CurrentCards.ConvertAll(card =>
            CardService.instance.GetUICardData(card.catalogCard.card.currentId)!);
    }

    /// <summary>
    /// Plays a press at the origin, one sideways move and, if a drag began, the release. The deck
    /// editor's cards are pulled to the left and those of the other lists to the right.
    /// </summary>
    void Drag(DeckBuilding_CardDragManagerBase list, DeckBuilding_CardBase tile, bool inDropZone = true)
    {
        var distanceX = list == DeckEditor ? -MinDragDistance : MinDragDistance;
        list.HitCard(tile, cursorPos: default);
        list.UpdateManager(cursorDown: true, new(distanceX, 0, 0), allowCardDragging: true);
        // A card at its maximum does not start a drag. No drop is sent then, so the deck stays as
        // it is and the caller can check that.
        if (list.IsDragging)
            list.CursorUp(inDropZone, currentDeck: null);
        list.World.RunFrame(1 / 60f);
    }

    /// <summary>
    /// Runs three frames of 0.3 seconds, which gives the animations 0.9 seconds of game time.
    /// </summary>
    void FinishAnimations()
    {
        for (var i = 0; i < 3; i++)
            world.RunFrame(0.3f);
    }
}
