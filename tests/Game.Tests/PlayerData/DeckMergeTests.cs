namespace Korvu.Game.Tests.PlayerData;

public sealed class DeckMergeTests
{
    /// <summary>
    /// "1a" stands for a deck with the id 1 and the name "a". A new deck gets another id if its own is taken.
    /// </summary>
    [Theory]
    [InlineData("1a 2b", "1a 2b 3c", "1a 2b", "1a 2b 3c")]
    [InlineData("1a 2b", "1a 2c", "1d 2b", "1d 2c")]
    [InlineData("1a 2b", "1a", "1a 2b 3c", "1a 3c")]
    [InlineData("1a", "1a 2b", "1a 2c", "1a 2c 3b")]
    [InlineData("1a", "1a 2b", "1a 2b", "1a 2b")]
    [InlineData("1a 2b", "1a 2c", "1a", "1a 2c")]
    [InlineData("1a 2b", "1a 2b 3c", "", "3c")]
    public void Edited_decks_are_merged_into_the_stored_decks(
        string loaded, string edited, string storedMeanwhile, string merged) =>
        Assert.Equal(merged, string.Join(' ',
            DeckMerge.Merge(ParseDecks(loaded), ParseDecks(edited), ParseDecks(storedMeanwhile))
                .Select(deck => $"{deck.DeckID}{deck.name}")));

    static List<PlayfabDeck> ParseDecks(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(deck => new PlayfabDeck { DeckID = deck[0] - '0', name = deck[1..] })];
}
