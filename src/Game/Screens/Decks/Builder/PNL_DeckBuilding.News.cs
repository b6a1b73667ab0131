using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

// Shows on the tabs how many cards are new since the last visit to the deck builder.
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
            m_tabManager.ShowNumberOfNewCards(tab, cards.Count(NewCards.Contains));
        }
    }
}
