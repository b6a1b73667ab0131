using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Decks;
using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Screens.Tests;

/// <summary>Tests the deck builder: dragging cards, tabs, filters and sorting.</summary>
public sealed class DeckBuildingTests : IDisposable
{
    readonly World world = new();
    readonly GameWindow window;
    readonly PNL_DeckBuilding panel;

    public DeckBuildingTests()
    {
        window = new GameWindow(world, width: 640, height: 360);
        var exhibitRoom = new ExhibitRoom(world);
        panel = exhibitRoom.Panels.GetPanel<PNL_DeckBuilding>();
        panel.SelectDeck(new Deck(CardService.instance.userDecks[0]));
        exhibitRoom.Panels.Show(panel.PanelId);
        FinishAnimations();
    }

    DeckBuilding_CardDisplayManager CardList => panel.Object.GetInChildren<DeckBuilding_CardDisplayManager>()!;

    DeckBuilding_DeckCreationCardSelectionManager DeckEditor =>
        panel.Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!;

    Deck Deck => DeckEditor.CurrentDeck;

    public void Dispose()
    {
        GameFrameworkBootstrapper.ResetStatics();
        window.Dispose();
        world.Dispose();
    }

    [Fact]
    public void A_card_can_be_dragged_into_the_deck_up_to_its_limit_and_out_again()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
        var tile = CardList.Object.GetAllInChildren<DeckBuilding_Card_Amounts>()
            .First(candidate => candidate.UICardData!.Card.maxCopies == 2);
        for (var copies = 1; copies <= 2; copies++)
        {
            Drag(CardList, tile, distanceX: 16, onTarget: true);
            Assert.Equal(copies, Deck.GetNumCards());
        }
        Assert.False(tile.AvailableToDrag);
        Drag(CardList, tile, distanceX: 16, onTarget: true);
        Assert.Equal(2, Deck.GetNumCards());

        var banner = DeckEditor.Object.GetInChildren<DeckBuilding_CardBanner>()!;
        Drag(DeckEditor, banner, distanceX: -16, onTarget: false);
        Assert.Equal(2, Deck.GetNumCards());
        Drag(DeckEditor, banner, distanceX: -16, onTarget: true);
        Assert.Equal(1, Deck.GetNumCards());
        Assert.True(tile.AvailableToDrag);
    }

    [Fact]
    public void Auto_fill_completes_the_deck()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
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
        CardList.HitCard(tile, default);
        CardList.UpdateManager(true, new(15, 0, 0), true);
        Assert.False(CardList.IsDragging);
        CardList.UpdateManager(true, new(0, 26, 0), true);
        CardList.UpdateManager(true, new(40, 26, 0), true);
        Assert.False(CardList.IsDragging);
    }

    [Fact]
    public void A_closed_list_forgets_the_card_that_was_touched()
    {
        DeckEditor.OnClearButtonPressed();
        FinishAnimations();
        var cardList = CardList;
        cardList.HitCard(cardList.Object.GetInChildren<DeckBuilding_Card_Amounts>()!, default);
        cardList.Object.SetActive(false);
        cardList.Object.SetActive(true);
        cardList.UpdateManager(true, new(16, 0, 0), true);
        Assert.False(cardList.IsDragging);
    }

    [Fact]
    public void Tabs_and_filters_select_the_listed_cards()
    {
        var tabs = panel.Object.GetInChildren<DeckBuilding_TabManager>()!;
        var filters = panel.Object.GetInChildren<DeckBuilding_CardFilterManager>()!;
        Assert.All(GetShownCards(), card => Assert.Equal(CardSetSimpleEnum.Discipline, card.Set!.cardSetSimpleEnum));
        tabs.OnTabPressed(TabType.TraitCards, false);
        Assert.All(GetShownCards(), card => Assert.Equal(CardSetSimpleEnum.Trait, card.Set!.cardSetSimpleEnum));

        filters.UpdateCardFilter(CardFilterType.ManaCost, 3, updateUI: true);
        Assert.All(GetShownCards(), card => Assert.Equal(3, card.ManaCost));
        filters.UpdateCardFilter(CardFilterType.ManaCost, 7, updateUI: true);
        Assert.All(GetShownCards(), card => Assert.InRange(card.ManaCost, 7, 10));
        filters.OnClearFiltersButtonPressed();
        // The search also finds text in the descriptions of cards.
        var cardToFind = GetShownCards()
            .Find(static card => KorvuStringGenerator.GetCardDesc(card.Card.currentId.id).Length > 9)!;
        filters.UpdateCardFilter(CardFilterType.SearchString,
            KorvuStringGenerator.GetCardDesc(cardToFind.Card.currentId.id)[^9..].ToUpperInvariant(), updateUI: true);
        Assert.Contains(GetShownCards(), card => card.Name == cardToFind.Name);
        filters.OnClearFiltersButtonPressed();
        var name = GetShownCards()[0].Name;
        filters.UpdateCardFilter(CardFilterType.SearchString, name.ToUpperInvariant(), updateUI: true);
        Assert.Contains(GetShownCards(), card => card.Name == name);
        filters.UpdateCardFilter(CardFilterType.Gold, true, updateUI: true);
        Assert.Equal(0, CardList.Grid.Count);

        List<UI_CardData> GetShownCards()
        {
            Assert.NotEmpty(CardList.CurrentCards);
            return CardList.CurrentCards.ConvertAll(card =>
                CardService.instance.GetUICardData(card.catalogCard.card.currentId)!);
        }
    }

    [Fact]
    public void A_search_starts_with_Enter_and_ends_with_the_clear_button()
    {
        var search = panel.Object.GetInChildren<DeckBuilding_CardFilterSearch>()!;
        var cardCount = CardList.CurrentCards.Count;
        // The field accepts 15 characters.
        search.m_inputField.Text = "no card has this";
        Assert.Equal(("no card has thi", cardCount), (search.m_inputField.Text, CardList.CurrentCards.Count));
        search.OnTextSubmit(search.m_inputField.Text);
        Assert.Empty(CardList.CurrentCards);
        search.OnTextSubmit("");
        Assert.Empty(CardList.CurrentCards);
        search.OnClearSearchButtonPressed();
        Assert.Equal(cardCount, CardList.CurrentCards.Count);
    }

    [Fact]
    public void A_card_back_is_chosen_by_dragging_and_not_by_a_tap()
    {
        panel.Object.GetInChildren<DeckBuilding_TabManager>()!.OnTabPressed(TabType.CardBacks, false);
        FinishAnimations();
        var cardBacks = panel.Object.GetInChildren<DeckBuilding_CardBackDisplayManager>()!;
        var tile = cardBacks.Content.GetAllInChildren<DeckBuilding_CardBack>().First(static tile => !tile.IsSelected);
        var previousCardBack = Deck.cardBack;
        cardBacks.HitCard(tile, default);
        cardBacks.CursorUp(false, Deck);
        FinishAnimations();
        Assert.Equal(previousCardBack, Deck.cardBack);
        Drag(cardBacks, tile, distanceX: 16, onTarget: true);
        Assert.Equal(tile.m_cardBackData!.cardBackID, Deck.cardBack);
    }

    [Fact]
    public void The_deck_builder_opens_with_the_discipline_cards_even_if_other_cards_are_new()
    {
        NewCards.MarkSeen();
        foreach (var card in CardService.instance.inventoryCards.allInventoryDataList)
            if (CardService.instance.GetUICardData(card.catalogCard.card.currentId)!.Set!.cardSetSimpleEnum
                == CardSetSimpleEnum.Trait)
                card.playfabInventoryCardData!.PurchaseDate = new(2030, 1, 1);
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
        tabs.OnTabPressed(TabType.CardFiltering, false);
        tabs.OnTabPressed(TabType.TraitCards, false);
        Assert.True(filters.FiltersShowing);
        tabs.OnTabPressed(TabType.CardFiltering, true);
        Assert.False(filters.FiltersShowing);
    }

    [Fact]
    public void The_sort_button_switches_between_four_orders()
    {
        var sorter = panel.Object.GetInChildren<DeckBuilding_CardSorter>()!;
        var orders = new List<(CardFilterType, bool)>();
        sorter.OnSortTypeChangedAction += order => orders.Add((order.sortType, order.ascending));
        for (var i = 0; i < 4; i++)
            sorter.OnTap();
        Assert.Equal([(CardFilterType.ManaCost, false), (CardFilterType.Rarity, true), (CardFilterType.Rarity, false),
            (CardFilterType.ManaCost, true)], orders);
    }

    static void Drag(DeckBuilding_CardDragManagerBase list, DeckBuilding_CardBase tile, float distanceX, bool onTarget)
    {
        list.HitCard(tile, default);
        list.UpdateManager(true, new(distanceX, 0, 0), true);
        if (list.IsDragging)
            list.CursorUp(onTarget, null);
        list.World.RunFrame(1 / 60f);
    }

    void FinishAnimations()
    {
        for (var i = 0; i < 3; i++)
            world.RunFrame(0.3f);
    }
}
