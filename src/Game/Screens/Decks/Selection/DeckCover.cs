namespace Korvu.Game.Screens.Decks;

/// <summary>The cards by which a player knows his deck wherever he sees it.</summary>
static class DeckCover
{
    /// <summary>The first card set of a discipline; those before are traits.</summary>
    const int FirstDisciplineSet = 88;

    /// <summary>Three, unless the deck has fewer: one for the middle, then the rarest of the others for its sides.</summary>
    public static IReadOnlyList<CardID> Of(Deck deck)
    {
        if (deck.cards.Count < 2)
            return [.. deck.cards.Select(static entry => entry.id)];
        var middle = Middle(deck);
        return [middle.id, .. deck.cards.Where(entry => entry != middle).OrderByDescending(static entry => CardOf(entry)?.cardRarityID)
            .ThenByDescending(static entry => CardOf(entry)?.manaCost).Take(2).Select(static entry => entry.id)];
    }

    /// <summary>The last fighter of a discipline; without one, whatever stands second.</summary>
    static DeckEntry Middle(Deck deck) => deck.cards.Skip(1).LastOrDefault(static entry =>
        CardOf(entry) is { cardTypeId: (int)CardTypesEnum.Fighter, cardSetID: >= FirstDisciplineSet }) ?? deck.cards[1];

    static Card? CardOf(DeckEntry entry) => CardService.instance.GetCard(entry.id);
}
