using Korvu.Game.Developer.Showroom;
using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

/// <summary>Shows the screens for decks on their own, with commands such as <c>show deck-powers</c>.</summary>
static class DeckExhibits
{
    [Exhibit("deck-choice")]
    static void DeckChoice(ExhibitRoom room) =>
        room.Panels.GetPanel<PNL_DeckSelectionPopup>().Show(static (_, _) => { });

    [Exhibit("deck-filters")]
    static void Filters(ExhibitRoom room) => Open(room, TabType.CardFiltering);

    [Exhibit("deck-powers")]
    static void Powers(ExhibitRoom room) => Open(room, TabType.KorvuPowers);

    [Exhibit("deck-backs")]
    static void CardBacks(ExhibitRoom room) => Open(room, TabType.CardBacks);

    /// <summary>The deck builder when the player has received new cards.</summary>
    [Exhibit("deck-news")]
    static void NewCardCounts(ExhibitRoom room)
    {
        NewCards.MarkSeen();
        foreach (var card in CardService.instance.inventoryCards.allInventoryDataList.Where(
            static (_, i) => i % 7 == 3))
            card.playfabInventoryCardData!.PurchaseDate = new(2030, 1, 1);
        room.Panels.Show(Hub_UIPanelIds.DeckBuilding);
    }

    /// <summary>The decks of a player with only one creature.</summary>
    [Exhibit("deck-first")]
    static void SingleCreature(ExhibitRoom room)
    {
        foreach (var slot in ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Skip(1))
            slot.korvuID = 0;
        room.Panels.Show(Hub_UIPanelIds.DeckSelection);
    }

    [Exhibit("deck-card")]
    static void Card(ExhibitRoom room)
    {
        var panel = Open(room, TabType.TraitCards);
        room.World.RunFrame(0.4f);
        var cardList = panel.Object.GetInChildren<DeckBuilding_CardDisplayManager>()!;
        cardList.HitCard(cardList.Object.GetInChildren<DeckBuilding_Card_Amounts>()!, default);
        cardList.CursorUp(false,
            panel.Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!.CurrentDeck);
    }

    [Exhibit("deck-power")]
    static void Power(ExhibitRoom room)
    {
        var panel = Open(room, TabType.KorvuPowers);
        var powerList = panel.Object.GetInChildren<DeckBuilding_KorvuPowerDisplayManager>()!;
        powerList.HitCard(powerList.Object.GetInChildren<DeckBuilding_KorvuPower>()!, default);
        powerList.CursorUp(false,
            panel.Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!.CurrentDeck);
    }

    /// <summary>The deck builder while a card is dragged to a deck that is not full.</summary>
    [Exhibit("deck-drag")]
    static void Drag(ExhibitRoom room)
    {
        var panel = room.Panels.GetPanel<PNL_DeckBuilding>();
        panel.SelectDeck(new Deck(CardService.instance.userDecks[1]));
        room.Panels.Show(panel.PanelId);
        room.World.RunFrame(0.4f);
        var cardList = panel.Object.GetInChildren<DeckBuilding_CardDisplayManager>()!;
        cardList.HitCard(cardList.Object.GetAllInChildren<DeckBuilding_Card_Amounts>()
            .First(tile => tile.AvailableToDrag), default);
        cardList.UpdateManager(true, new(room.World.Screen.Width * 0.68f, room.World.Screen.Height * 0.35f, 0), true);
        panel.Enabled = false;
    }

    static PNL_DeckBuilding Open(ExhibitRoom room, TabType tab)
    {
        room.Panels.Show(Hub_UIPanelIds.DeckBuilding);
        var panel = room.Panels.GetPanel<PNL_DeckBuilding>();
        panel.Object.GetInChildren<DeckBuilding_TabManager>()!.OnTabPressed(tab, false);
        return panel;
    }
}
