namespace Korvu.Game.PlayerData;

/// <summary>Merges the player's changes into the decks on the server, which another device may have changed.</summary>
static class DeckMerge
{
    /// <summary>If a stored deck already has the id of a new deck, the new deck gets another id.</summary>
    public static List<PlayfabDeck> Merge(
        List<PlayfabDeck> originalDecks, List<PlayfabDeck> editedDecks, List<PlayfabDeck> storedDecks)
    {
        var mergedDecks = storedDecks.FindAll(deck =>
            FindWithSameId(originalDecks, deck) is null || FindWithSameId(editedDecks, deck) is not null);
        foreach (var deck in editedDecks)
        {
            var uneditedDeck = FindWithSameId(originalDecks, deck);
            if (HaveSameContent(uneditedDeck, deck))
                continue;
            var mergedIndex = mergedDecks.FindIndex(other => other.DeckID == deck.DeckID);
            if (mergedIndex >= 0 && (uneditedDeck is not null || HaveSameContent(mergedDecks[mergedIndex], deck)))
                mergedDecks[mergedIndex] = deck;
            else
            {
                if (mergedIndex >= 0)
                    deck.DeckID = Enumerable.Range(1, int.MaxValue).First(id =>
                        !mergedDecks.Concat(editedDecks).Concat(originalDecks).Any(other => other.DeckID == id));
                mergedDecks.Add(deck);
            }
        }
        return mergedDecks;
    }

    static PlayfabDeck? FindWithSameId(List<PlayfabDeck> decks, PlayfabDeck deck) =>
        decks.Find(other => other.DeckID == deck.DeckID);

    static bool HaveSameContent(PlayfabDeck? deck, PlayfabDeck other) =>
        deck is not null && RecordJson.Write(deck) == RecordJson.Write(other);
}
