using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

// Tells the player about cards received since the last visit.
public sealed partial class PNL_DeckBuilding
{
    /// <summary>Shows the number of new cards on each tab.</summary>
    void ShowNewCardCounts()
    {
        foreach (var tab in (ReadOnlySpan<TabType>)[TabType.DisciplineCards, TabType.TraitCards])
        {
            var cards =
                DeckBuilding_SortingManager.FilterCards(CardService.instance.inventoryCards.allInventoryDataList, new()
                {
                    [CardFilterType.SpecifiedKorvuDisciplineAndTraits] =
                        KorvuService.instance.GetFullKorvuItemFromInventory(Deck.kavomariID),
                    [CardFilterType.CardSet] = SetsOf(tab),
                });
            m_tabManager.ShowNewCardCount(tab, cards.Count(NewCards.Contains));
        }
    }
}
