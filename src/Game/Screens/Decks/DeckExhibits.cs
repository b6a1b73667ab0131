/*
 * Puts the deck screens into chosen states, so that each can be looked at without playing up to
 * it. The methods open a panel, and some then imitate a touch by calling HitCard and CursorUp or
 * UpdateManager on a list, in the order a real touch would. Where an exhibit needs special
 * inventory or slot data, it changes that data before it shows the panel. OpenDeckBuilder holds
 * the steps shared by the exhibits that start on a certain tab.
 */
using Korvu.Game.Developer.Showroom;
using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

/// <summary>Shows the screens for decks on their own, with commands such as `./run show deck-powers`.</summary>
static class DeckExhibits
{
    [Exhibit("deck-choice")]
    static void DeckChoice(ExhibitWithoutServer room) =>
        room.Panels.GetPanel<PNL_DeckSelectionPopup>().Show(onDeckSelectionAction: static (_, _) => { });

    [Exhibit("deck-filters")]
    static void CardFilters(ExhibitWithoutServer room) => OpenDeckBuilder(room, TabType.CardFiltering);

    [Exhibit("deck-powers")]
    static void Powers(ExhibitWithoutServer room) => OpenDeckBuilder(room, TabType.KorvuPowers);

    [Exhibit("deck-backs")]
    static void CardBacks(ExhibitWithoutServer room) => OpenDeckBuilder(room, TabType.CardBacks);

    [Exhibit("deck-news")]
    static void DeckBuilderWithNewCards(ExhibitWithoutServer room)
    {
        // All cards are marked as seen first, so that only those given a later purchase date below
        // stand out as new.
        NewCards.MarkAllSeen();
        // Takes the cards at the indices 3, 10, 17 and so on, which mixes new cards with old ones
        // in the list.
        var someCards = CardService.instance.inventoryCards.allInventoryDataList.Where(static (_, i) => i % 7 == 3);
        var futureDate = new DateTime(2030, 1, 1);
        foreach (var card in someCards)
            card.playfabInventoryCardData!.PurchaseDate = futureDate;
        room.Panels.Show(Hub_UIPanelIds.DeckBuilding);
    }

    [Exhibit("deck-first")]
    static void DecksOfPlayerWithOneKorvu(ExhibitWithoutServer room)
    {
        // Only the first active slot keeps its korvuID. This happens before the panel is shown, so
        // that it opens with the changed slots.
        foreach (var slot in ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Skip(1))
            slot.korvuID = 0;
        room.Panels.Show(Hub_UIPanelIds.DeckSelection);
    }

    [Exhibit("deck-card")]
    static void CardDetails(ExhibitWithoutServer room)
    {
        var panel = OpenDeckBuilder(room, TabType.TraitCards);
        // Gives the panel 0.4 seconds to progress before a tile is looked up, because the lookup
        // below must find one.
        room.World.RunFrame(realSeconds: 0.4f);
        var cardList = panel.Object.GetInChildren<DeckBuilding_CardDisplayManager>()!;
        // A press followed at once by a release, with no movement between them, counts as a tap
        // and opens the details.
        cardList.HitCard(cardList.Object.GetInChildren<DeckBuilding_Card_Amounts>()!, cursorPos: default);
        cardList.CursorUp(inDropZone: false,
            panel.Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!.CurrentDeck);
    }

    [Exhibit("deck-power")]
    static void PowerDetails(ExhibitWithoutServer room)
    {
        var panel = OpenDeckBuilder(room, TabType.KorvuPowers);
        var powerList = panel.Object.GetInChildren<DeckBuilding_KorvuPowerDisplayManager>()!;
        // The same tap as in CardDetails, but on the first power found in the list.
        powerList.HitCard(powerList.Object.GetInChildren<DeckBuilding_KorvuPower>()!, cursorPos: default);
        powerList.CursorUp(inDropZone: false,
            panel.Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!.CurrentDeck);
    }

    [Exhibit("deck-drag")]
    static void DraggedCard(ExhibitWithoutServer room)
    {
        var panel = room.Panels.GetPanel<PNL_DeckBuilding>();
        var incompleteDeck = CardService.instance.userDecks[1];
        // The deck is selected before the panel is shown, so that the panel opens with it. The
        // user must have at least two decks, since index 1 is read above.
        panel.SelectDeck(new Deck(incompleteDeck));
        room.Panels.Show(panel.PanelId);
        room.World.RunFrame(realSeconds: 0.4f);
        var cardList = panel.Object.GetInChildren<DeckBuilding_CardDisplayManager>()!;
        // The tile must be available, because UpdateManager starts no drag from any other. First
        // throws if there is none.
        cardList.HitCard(cardList.Object.GetAllInChildren<DeckBuilding_Card_Amounts>()
            .First(tile => tile.AvailableToDrag), cursorPos: default);
        // The press was at X 0. In a list that drags to the right, a screen 1000 wide gives a
        // distance of 680, far above the threshold of 15, so this single call starts the drag. No
        // CursorUp follows, so the copy stays in view.
        cardList.UpdateManager(cursorDown: true,
            cursorPos: new(room.World.Screen.Width * 0.68f, room.World.Screen.Height * 0.35f, 0),
            allowCardDragging: true);
    }

    static PNL_DeckBuilding OpenDeckBuilder(ExhibitWithoutServer room, TabType tab)
    {
        room.Panels.Show(Hub_UIPanelIds.DeckBuilding);
        var panel = room.Panels.GetPanel<PNL_DeckBuilding>();
        // Passing false makes this count as a press on a tab that is not open yet.
        panel.Object.GetInChildren<DeckBuilding_TabManager>()!.OnTabPressed(tab, isCurrentlyActive: false);
        return panel;
    }
}
