namespace Korvu.Game.PlayerData;

/// <summary>Merges the player's changes into the decks on the server, which another device may have changed.</summary>
static class DeckMerge
{
    /// <summary>
    /// Returns the stored decks with the changes that the player has made to the original decks. If a stored deck
    /// already has the id of a new deck, the new deck gets another id.
    /// </summary>
    public static List<PlayfabDeck> Merge(
        List<PlayfabDeck> original, List<PlayfabDeck> edited, List<PlayfabDeck> stored)
    {
        var decks = stored.FindAll(deck =>
            FindWithSameId(original, deck) is null || FindWithSameId(edited, deck) is not null);
        foreach (var deck in edited)
        {
            var originalDeck = FindWithSameId(original, deck);
            if (HaveSameContent(originalDeck, deck))
                continue;
            var index = decks.FindIndex(other => other.DeckID == deck.DeckID);
            if (index >= 0 && (originalDeck is not null || HaveSameContent(decks[index], deck)))
                decks[index] = deck;
            else
            {
                if (index >= 0)
                    deck.DeckID = Enumerable.Range(1, int.MaxValue)
                        .First(id => !decks.Concat(edited).Concat(original).Any(other => other.DeckID == id));
                decks.Add(deck);
            }
        }
        return decks;
    }

    static PlayfabDeck? FindWithSameId(List<PlayfabDeck> decks, PlayfabDeck deck) =>
        decks.Find(other => other.DeckID == deck.DeckID);

    static bool HaveSameContent(PlayfabDeck? first, PlayfabDeck second) =>
        first is not null && RecordJson.Write(first) == RecordJson.Write(second);
}
