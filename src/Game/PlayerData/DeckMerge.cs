namespace Korvu.Game.PlayerData;

/// <summary>Merges the player's changes into the decks on the server, which another device may have changed.</summary>
static class DeckMerge
{
    /// <summary>
    /// Returns the <paramref name="stored"/> decks with the differences between <paramref name="known"/> and
    /// <paramref name="wanted"/>. A new deck gets another number if a stored deck already has its number.
    /// </summary>
    public static List<PlayfabDeck> Merge(List<PlayfabDeck> known, List<PlayfabDeck> wanted, List<PlayfabDeck> stored)
    {
        var decks = stored.FindAll(deck => Find(known, deck) is null || Find(wanted, deck) is not null);
        foreach (var deck in wanted)
        {
            var before = Find(known, deck);
            if (AreSame(before, deck))
                continue;
            var index = decks.FindIndex(other => other.DeckID == deck.DeckID);
            if (index >= 0 && (before is not null || AreSame(decks[index], deck)))
                decks[index] = deck;
            else
            {
                if (index >= 0)
                    deck.DeckID = Enumerable.Range(1, int.MaxValue)
                        .First(id => !decks.Concat(wanted).Concat(known).Any(other => other.DeckID == id));
                decks.Add(deck);
            }
        }
        return decks;
    }

    static PlayfabDeck? Find(List<PlayfabDeck> decks, PlayfabDeck deck) =>
        decks.Find(other => other.DeckID == deck.DeckID);

    static bool AreSame(PlayfabDeck? first, PlayfabDeck second) =>
        first is not null && RecordJson.Write(first) == RecordJson.Write(second);
}
