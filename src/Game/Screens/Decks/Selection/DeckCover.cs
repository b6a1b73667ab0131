namespace Korvu.Game.Screens.Decks;

/// <summary>Chooses the cards that are visible in the picture of a deck.</summary>
static class DeckCover
{
    /// <summary>Card sets with smaller ids belong to traits of creatures.</summary>
    const int FirstDisciplineSetId = 88;

    /// <summary>Up to three cards: one for the middle, and the rarest of the others for the sides.</summary>
    public static IReadOnlyList<CardID> ChooseCards(Deck deck)
    {
        if (deck.cards.Count < 2)
            return [.. deck.cards.Select(static entry => entry.id)];
        var middleEntry = ChooseMiddleCard(deck);
        return [middleEntry.id, .. deck.cards.Where(entry => entry != middleEntry).OrderByDescending(
            static entry => CardOf(entry)?.cardRarityID)
            .ThenByDescending(static entry => CardOf(entry)?.manaCost).Take(2).Select(static entry => entry.id)];
    }

    /// <summary>
    /// Chooses the last fighter that belongs to a discipline, or the second card if there is none. The first card of
    /// the deck is never chosen.
    /// </summary>
    static DeckEntry ChooseMiddleCard(Deck deck) => deck.cards.Skip(1).LastOrDefault(static entry =>
        CardOf(entry) is { cardTypeId: (int)CardTypesEnum.Fighter, cardSetID: >= FirstDisciplineSetId })
        ?? deck.cards[1];

    static Card? CardOf(DeckEntry entry) => CardService.instance.GetCard(entry.id);
}
