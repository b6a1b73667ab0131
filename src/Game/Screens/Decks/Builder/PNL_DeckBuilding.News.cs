/*
 * Counts, for each of the two card tabs, the new cards in the inventory that pass the filters for
 * the deck's creature and the tab's card set, and hands the count to the tab manager.
 */
using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

public sealed partial class PNL_DeckBuilding
{
    void ShowNumbersOfNewCards()
    {
        foreach (var tab in (ReadOnlySpan<TabType>)[TabType.DisciplineCards, TabType.TraitCards])
        {
            var cards =
                DeckBuilding_SortingManager.FilterCards(CardService.instance.inventoryCards.allInventoryDataList, new()
                {
                    [CardFilterType.SpecifiedKorvuDisciplineAndTraits] =
                        KorvuService.instance.GetFullKorvuItemFromInventory(Deck.kavomariID),
                    [CardFilterType.CardSet] = GetCardSetFilter(tab),
                });
            // Counts inventory entries, so a tab with no matches gets 0.
            m_tabManager.ShowNumberOfNewCards(tab, cards.Count(NewCards.Contains));
        }
    }
}
