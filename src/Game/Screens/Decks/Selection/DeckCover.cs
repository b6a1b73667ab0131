namespace Korvu.Game.Screens.Decks;

static class DeckCover
{
    const int FirstDisciplineSetId = 88;

    /// <summary>Returns up to three cards for the picture of a deck. The first one belongs in the middle.</summary>
    public static IReadOnlyList<CardID> ChooseCards(Deck deck)
    {
        if (deck.cards.Count < 2)
            return [.. deck.cards.Select(static entry => entry.id)];
        var middleEntry = ChooseMiddleEntry(deck);
        return [middleEntry.id, .. deck.cards.Where(entry => entry != middleEntry).OrderByDescending(
            static entry => FindCard(entry)?.cardRarityID)
            .ThenByDescending(static entry => FindCard(entry)?.manaCost).Take(2).Select(static entry => entry.id)];
    }

    // No rule requires skipping the first card, but choosing it would change the pictures of existing decks.
    static DeckEntry ChooseMiddleEntry(Deck deck) => deck.cards.Skip(1).LastOrDefault(static entry =>
        FindCard(entry) is { cardTypeId: (int)CardTypesEnum.Fighter, cardSetID: >= FirstDisciplineSetId })
        ?? deck.cards[1];

    static Card? FindCard(DeckEntry entry) => CardService.instance.GetCard(entry.id);
}
