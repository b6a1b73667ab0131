using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

// Leads the player to the cards that he has won since he last built a deck.
public sealed partial class PNL_DeckBuilding
{
    /// <summary>Says on each tab how many new cards lie behind it.</summary>
    void ShowNews()
    {
        foreach (var tab in (ReadOnlySpan<TabType>)[TabType.DisciplineCards, TabType.TraitCards])
        {
            var cards = DeckBuilding_SortingManager.FilterCards(CardService.instance.inventoryCards.allInventoryDataList, new()
            {
                [CardFilterType.SpecifiedKorvuDisciplineAndTraits] = KorvuService.instance.GetFullKorvuItemFromInventory(Deck.kavomariID),
                [CardFilterType.CardSet] = SetsOf(tab),
            });
            m_tabManager.ShowNews(tab, cards.Count(NewCards.Contains));
        }
    }
}
