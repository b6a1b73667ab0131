namespace Korvu.Game.PlayerData;

/// <summary>What the player changed in his decks, done again on a list that another device has saved meanwhile.</summary>
static class DeckChanges
{
    /// <summary>
    /// The newer list with what <paramref name="wanted"/> has that <paramref name="known"/> had not. Where both made a deck of the same number, the one
    /// that is wanted gets another.
    /// </summary>
    public static List<PlayfabDeck> Repeat(List<PlayfabDeck> known, List<PlayfabDeck> wanted, List<PlayfabDeck> newer)
    {
        var decks = newer.FindAll(deck => Find(known, deck) is null || Find(wanted, deck) is not null);
        foreach (var deck in wanted)
        {
            var before = Find(known, deck);
            if (AreSame(before, deck))
                continue;
            var place = decks.FindIndex(other => other.DeckID == deck.DeckID);
            if (place >= 0 && (before is not null || AreSame(decks[place], deck)))
                decks[place] = deck;
            else
            {
                if (place >= 0)
                    deck.DeckID = Enumerable.Range(1, int.MaxValue).First(id => !decks.Concat(wanted).Any(other => other.DeckID == id));
                decks.Add(deck);
            }
        }
        return decks;
    }

    static PlayfabDeck? Find(List<PlayfabDeck> decks, PlayfabDeck deck) => decks.Find(other => other.DeckID == deck.DeckID);

    static bool AreSame(PlayfabDeck? one, PlayfabDeck other) => one is not null && RecordJson.Write(one) == RecordJson.Write(other);
}
