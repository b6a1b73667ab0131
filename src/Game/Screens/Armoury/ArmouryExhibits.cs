/*
 * Sets up armoury and pack screens in chosen states for the showroom, without a server. Each
 * exhibit first writes its sample data into the shared services and then opens a panel, since the
 * panel shows what it finds there. The card exhibits go through OpenCards, and those for a single
 * card add TapCard, which opens the crafting overlay by simulating a tap.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Packs;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Screens.Armoury;

static class ArmouryExhibits
{
    [Exhibit("armoury-crafting")]
    static void Crafting(ExhibitWithoutServer room)
    {
        var panel = OpenCards(room);
        panel.OnCardCraftingButtonPressed();
        panel.Object.GetInChildren<Armory_CardCraftingManager>()!.OnMassBurnInfoButtonPressed();
    }

    [Exhibit("armoury-filters")]
    static void Filters(ExhibitWithoutServer room) =>
        OpenCards(room).Object.GetInChildren<Decks.DeckBuilding_CardFilterManager>()!.ShowContent(show: true);

    /// <summary>
    /// Index 4 is the fifth tile of the first page. The forge is left unsaved, so the exhibit shows
    /// the overlay with its trial count.
    /// </summary>
    [Exhibit("armoury-forge")]
    static void Forge(ExhibitWithoutServer room) => TapCard(room, indexOnPage: 4).OnForgeButtonPressed();

    [Exhibit("armoury-burn")]
    static void Burn(ExhibitWithoutServer room) => TapCard(room, indexOnPage: 4).OnBurnButtonPressed();

    [Exhibit("armoury-starter")]
    static void CardThatCannotBeForged(ExhibitWithoutServer room) => TapCard(room, indexOnPage: 1, isOnNextPage: true);

    [Exhibit("packs")]
    static void Packs(ExhibitWithoutServer room)
    {
        SetOwnedPackCounts(7, 1, 0);
        room.Panels.Show(Hub_UIPanelIds.Armory_PackSelection);
    }

    [Exhibit("packs-none")]
    static void NoPacks(ExhibitWithoutServer room)
    {
        SetOwnedPackCounts(0, 0, 0);
        room.Panels.Show(Hub_UIPanelIds.Armory_PackSelection);
    }

    /// <summary>
    /// The position of a count selects the pack kind in PackKind.All, so there can't be more counts
    /// than kinds. Old entries are cleared first, and a count of 0 leaves the pack out entirely
    /// instead of adding an empty entry.
    /// </summary>
    static void SetOwnedPackCounts(params ReadOnlySpan<int> packCounts)
    {
        var ownedPacks = CardPackService.instance.allOwnedCardPackData.allPackByItemID;
        ownedPacks.Clear();
        for (var i = 0; i < packCounts.Length; i++)
        {
            var itemId = PackKind.All[i].ItemId;
            if (packCounts[i] > 0)
                ownedPacks[itemId] = new(itemId,
                    new PlayFabInventoryItem(new InventoryItem
                    {
                        ItemId = itemId, ItemInstanceId = $"{i}", RemainingUses = packCounts[i],
                    }), catalogItem: null!);
        }
    }

    /// <summary>
    /// Turns on crafting and runs a frame of 0.4 seconds before it touches a tile. A press followed
    /// by a release then counts as a tap, as in HandlePointer. The index counts tiles on the page
    /// and has to exist, or ElementAt throws.
    /// </summary>
    static Armory_CardCraftingOverlay TapCard(ExhibitWithoutServer room, int indexOnPage, bool isOnNextPage = false)
    {
        var panel = OpenCards(room);
        panel.OnCardCraftingButtonPressed();
        room.World.RunFrame(realSeconds: 0.4f);
        var cardDisplay = panel.Object.GetInChildren<Armory_CardDisplayManager>()!;
        if (isOnNextPage)
            cardDisplay.GoToNextPage();
        var card = cardDisplay.Object.GetAllInChildren<Armory_Card>().ElementAt(indexOnPage);
        cardDisplay.HitCard(card, cursorPos: default);
        cardDisplay.CursorUp(inDropZone: false, currentDeck: null);
        return cardDisplay.m_armoryCardInfoOverlay;
    }

    static PNL_Armory_CardsOverlay OpenCards(ExhibitWithoutServer room)
    {
        // The player lacks some cards, has too many copies of others, and can only afford to forge cheap cards.
        var cards = ServerService.User.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards;
        // The counts for the first seven cards are 1, 2, 0, 5, 0, 2 and 1. The 5 lies above either
        // copy limit, so there is a surplus to burn.
        for (var i = 0; i < cards.Count; i++)
            cards[i].countStandard = (i % 7) switch { 2 or 4 => 0, 3 => 5, _ => 1 + i % 2 };
        ServerService.User.Currency.Essence = 320;
        room.Panels.Show(Hub_UIPanelIds.Armory_CardsOverlay);
        return room.Panels.GetPanel<PNL_Armory_CardsOverlay>();
    }
}
