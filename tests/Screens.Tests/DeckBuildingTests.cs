using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Decks;
using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Screens.Tests;

/// <summary>Builds decks by touch, with the cards that the filters leave on the shelves.</summary>
public sealed class DeckBuildingTests : IDisposable
{
    readonly World world = new();
    readonly GameWindow window;
    readonly PNL_DeckBuilding panel;

    public DeckBuildingTests()
    {
        window = new GameWindow(world, width: 640, height: 360);
        var room = new ExhibitRoom(world);
        panel = room.Panels.GetPanel<PNL_DeckBuilding>();
        panel.SelectDeck(new Deck(CardService.instance.userDecks[0]));
        room.Panels.Show(panel.PanelId);
        Play();
    }

    DeckBuilding_CardDisplayManager Shelves => panel.Object.GetInChildren<DeckBuilding_CardDisplayManager>()!;

    DeckBuilding_DeckCreationCardSelectionManager List =>
        panel.Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!;

    Deck Deck => List.CurrentDeck;

    public void Dispose()
    {
        GameFrameworkBootstrapper.ResetStatics();
        window.Dispose();
        world.Dispose();
    }

    [Fact]
    public void A_card_can_be_dragged_into_the_deck_up_to_its_limit()
    {
        List.OnClearButtonPressed();
        Play();
        var tile = Shelves.Object.AllInChildren<DeckBuilding_Card_Amounts>()
            .First(tile => tile.UICardData!.Card.maxCopies == 2);
        for (var copies = 1; copies <= 2; copies++)
        {
            Drag(Shelves, tile, sideways: 16, onTarget: true);
            Assert.Equal(copies, Deck.GetNumCards());
        }
        Assert.False(tile.AvailableToDrag);
        Drag(Shelves, tile, sideways: 16, onTarget: true);
        Assert.Equal(2, Deck.GetNumCards());

        var banner = List.Object.GetInChildren<DeckBuilding_CardBanner>()!;
        Drag(List, banner, sideways: -16, onTarget: false);
        Assert.Equal(2, Deck.GetNumCards());
        Drag(List, banner, sideways: -16, onTarget: true);
        Assert.Equal(1, Deck.GetNumCards());
        Assert.True(tile.AvailableToDrag);

        List.OnAutoFillButtonPressed();
        Assert.True(Deck.IsValid(CardService.instance));
    }

    [Fact]
    public void A_short_drag_lifts_no_card_and_a_vertical_drag_scrolls()
    {
        List.OnClearButtonPressed();
        Play();
        var tile = Shelves.Object.GetInChildren<DeckBuilding_Card_Amounts>()!;
        Shelves.HitCard(tile, default);
        Shelves.UpdateManager(true, new(15, 0, 0), true);
        Assert.False(Shelves.IsDragging);
        Shelves.UpdateManager(true, new(0, 26, 0), true);
        Shelves.UpdateManager(true, new(40, 26, 0), true);
        Assert.False(Shelves.IsDragging);
    }

    [Fact]
    public void A_closed_list_forgets_the_card_that_was_touched()
    {
        List.OnClearButtonPressed();
        Play();
        var shelves = Shelves;
        shelves.HitCard(shelves.Object.GetInChildren<DeckBuilding_Card_Amounts>()!, default);
        shelves.Object.SetActive(false);
        shelves.Object.SetActive(true);
        shelves.UpdateManager(true, new(16, 0, 0), true);
        Assert.False(shelves.IsDragging);
    }

    [Fact]
    public void Tabs_and_filters_decide_what_stands_on_the_shelves()
    {
        var tabs = panel.Object.GetInChildren<DeckBuilding_TabManager>()!;
        var filters = panel.Object.GetInChildren<DeckBuilding_CardFilterManager>()!;
        Assert.All(Shown(), card => Assert.Equal(CardSetSimpleEnum.Discipline, card.Set!.cardSetSimpleEnum));
        tabs.OnTabPressed(TabType.TraitCards, false);
        Assert.All(Shown(), card => Assert.Equal(CardSetSimpleEnum.Trait, card.Set!.cardSetSimpleEnum));

        filters.UpdateCardFilter(CardFilterType.ManaCost, 3, updateUI: true);
        Assert.All(Shown(), card => Assert.Equal(3, card.ManaCost));
        filters.UpdateCardFilter(CardFilterType.ManaCost, 7, updateUI: true);
        Assert.All(Shown(), card => Assert.InRange(card.ManaCost, 7, 10));
        filters.OnClearFiltersButtonPressed();
        // The search also finds words in a card's description.
        var told = Shown().Find(static card => KorvuStringGenerator.GetCardDesc(card.Card.currentId.id).Length > 9)!;
        filters.UpdateCardFilter(CardFilterType.SearchString,
            KorvuStringGenerator.GetCardDesc(told.Card.currentId.id)[^9..].ToUpperInvariant(), updateUI: true);
        Assert.Contains(Shown(), card => card.Name == told.Name);
        filters.OnClearFiltersButtonPressed();
        var word = Shown()[0].Name;
        filters.UpdateCardFilter(CardFilterType.SearchString, word.ToUpperInvariant(), updateUI: true);
        Assert.Contains(Shown(), card => card.Name == word);
        filters.UpdateCardFilter(CardFilterType.Gold, true, updateUI: true);
        Assert.Equal(0, Shelves.Grid.Count);

        List<UI_CardData> Shown()
        {
            Assert.NotEmpty(Shelves.CurrentCards);
            return Shelves.CurrentCards.ConvertAll(card =>
                CardService.instance.GetUICardData(card.catalogCard.card.currentId)!);
        }
    }

    [Fact]
    public void The_search_starts_when_the_text_is_submitted()
    {
        var search = panel.Object.GetInChildren<DeckBuilding_CardFilterSearch>()!;
        var all = Shelves.CurrentCards.Count;
        search.m_inputField.Text = "no card has this";
        Assert.Equal(("no card has thi", all), (search.m_inputField.Text, Shelves.CurrentCards.Count));
        search.OnTextSubmit(search.m_inputField.Text);
        Assert.Empty(Shelves.CurrentCards);
        search.OnTextSubmit("");
        Assert.Empty(Shelves.CurrentCards);
        search.OnClearSearchButtonPressed();
        Assert.Equal(all, Shelves.CurrentCards.Count);
    }

    [Fact]
    public void A_card_back_is_chosen_by_dragging_and_not_by_a_tap()
    {
        panel.Object.GetInChildren<DeckBuilding_TabManager>()!.OnTabPressed(TabType.CardBacks, false);
        Play();
        var backs = panel.Object.GetInChildren<DeckBuilding_CardBackDisplayManager>()!;
        var tile = backs.Content.AllInChildren<DeckBuilding_CardBack>().First(static tile => !tile.IsSelected);
        var before = Deck.cardBack;
        backs.HitCard(tile, default);
        backs.CursorUp(false, Deck);
        Play();
        Assert.Equal(before, Deck.cardBack);
        Drag(backs, tile, sideways: 16, onTarget: true);
        Assert.Equal(tile.m_cardBackData!.cardBackID, Deck.cardBack);
    }

    [Fact]
    public void The_disciplines_cards_come_first_even_if_others_are_new()
    {
        NewCards.MarkSeen();
        foreach (var card in CardService.instance.inventoryCards.allInventoryDataList)
            if (CardService.instance.GetUICardData(card.catalogCard.card.currentId)!.Set!.cardSetSimpleEnum
                == CardSetSimpleEnum.Trait)
                card.playfabInventoryCardData!.PurchaseDate = new(2030, 1, 1);
        panel.UIPanelService.Hide(panel.PanelId);
        Play();
        panel.UIPanelService.Show(panel.PanelId);
        Assert.Equal(TabType.DisciplineCards, panel.Object.GetInChildren<DeckBuilding_TabManager>()!.CurrentMode);
    }

    [Fact]
    public void One_press_closes_the_filters_also_after_a_change_of_cards()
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
    public void The_sort_order_has_four_steps()
    {
        var sorter = panel.Object.GetInChildren<DeckBuilding_CardSorter>()!;
        var orders = new List<(CardFilterType, bool)>();
        sorter.OnSortTypeChangedAction += order => orders.Add((order.sortType, order.ascending));
        for (var i = 0; i < 4; i++)
            sorter.OnTap();
        Assert.Equal([(CardFilterType.ManaCost, false), (CardFilterType.Rarity, true), (CardFilterType.Rarity, false),
            (CardFilterType.ManaCost, true)], orders);
    }

    static void Drag(DeckBuilding_CardDragManagerBase list, DeckBuilding_CardBase tile, float sideways, bool onTarget)
    {
        list.HitCard(tile, default);
        list.UpdateManager(true, new(sideways, 0, 0), true);
        if (list.IsDragging)
            list.CursorUp(onTarget, null);
        list.World.Step(1 / 60f);
    }

    void Play()
    {
        for (var i = 0; i < 3; i++)
            world.Step(0.3f);
    }
}
