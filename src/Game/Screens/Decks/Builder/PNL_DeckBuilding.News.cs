using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

// Leads the player to the cards that he has not used yet, instead of to those that the deck has already.
public sealed partial class PNL_DeckBuilding
{
    /// <summary>Says on each tab how many new cards lie behind it, and answers with the one to open first.</summary>
    TabType ShowNews()
    {
        (TabType Tab, int New, bool HasUnused) best = default;
        foreach (var tab in (ReadOnlySpan<TabType>)[TabType.DisciplineCards, TabType.TraitCards])
        {
            var cards = DeckBuilding_SortingManager.FilterCards(CardService.instance.inventoryCards.allInventoryDataList, new()
            {
                [CardFilterType.SpecifiedKorvuDisciplineAndTraits] = KorvuService.instance.GetFullKorvuItemFromInventory(Deck.kavomariID),
                [CardFilterType.CardSet] = SetsOf(tab),
            });
            var (news, hasUnused) = (cards.Count(NewCards.Contains), cards.Exists(card => Deck.GetNumCardsOfID(card.catalogCard.card.currentId.id) == 0));
            m_tabManager.ShowNews(tab, news);
            if ((news > 0, hasUnused).CompareTo((best.New > 0, best.HasUnused)) > 0)
                best = (tab, news, hasUnused);
        }
        return best.Tab;
    }
}
