/*
 * Checks an uploaded set of decks as a whole and then stores it. ReadRequest turns both request
 * forms into one record. Run compares the versions, checks each deck through RefuseInvalidDeck,
 * and only then replaces the list and raises SaveVersion. RemoveKorvu raises the same version when
 * it deletes decks.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Replaces all decks of the player, unless another device has changed the decks in the meantime.</summary>
public sealed class UpdateDecksData(PlayerStore players, ContentLookup data)
    : PlayerFunction<UserDecksOwnedData>(players)
{
    /// <summary>
    /// Marks a request without a version, which then skips the comparison in Run.
    /// </summary>
    const int AnyVersion = -1;
    const int MaxDecks = 200;
    const int BytesPerDeck = 2000;

    /// <summary>
    /// 200 decks of 2000 bytes allow 400,000 bytes.
    /// </summary>
    public override int MaxParameterBytes => MaxDecks * BytesPerDeck;

    // A request is either an object with the decks and their version, or only a list of decks.
    protected override UserDecksOwnedData ReadRequest(string parameter) => parameter.TrimStart().StartsWith('{')
        ? RequestReader.Read<UserDecksOwnedData>(parameter)
        : new() { SaveVersion = AnyVersion, allOwnedDecks = RequestReader.Read<List<PlayfabDeck>>(parameter) };

    protected override object? Run(Player player, UserDecksOwnedData request)
    {
        // The refusal carries the stored decks, so the game receives the current version along
        // with the error.
        if (request.SaveVersion != AnyVersion && request.SaveVersion != player.Decks.SaveVersion)
            throw new Refusal("The decks have changed on another device.", record: player.Decks);
        var decks = request.allOwnedDecks;
        if (decks.Count > MaxDecks || decks.DistinctBy(deck => deck.DeckID).Count() != decks.Count)
            throw new Refusal("There are too many decks, or two with one id.");
        foreach (var deck in decks)
            RefuseInvalidDeck(player, deck);
        player.Decks.allOwnedDecks = decks;
        player.Decks.SaveVersion++;
        return null;
    }

    void RefuseInvalidDeck(Player player, PlayfabDeck deck)
    {
        // Throws a Refusal if the player does not own this Korvu.
        player.OwnedKorvu.Get(deck.kavomariID);
        if (deck.name.Length > 40)
            throw new Refusal("The deck's name is too long.");
        // Amounts below 1 are refused first, as they would lower the sums. An int Sum would throw
        // for two entries of 2,000,000,000, so this one uses long; its limit also keeps the int
        // sums below from overflowing.
        if (deck.allCards.Any(entry => entry.amount < 1)
            || deck.allCards.Sum(entry => (long)entry.amount) > data.DeckSize)
            throw new Refusal($"A deck holds at most {data.DeckSize} cards.");
        // Adds up entries with the same id.id, so 2 + 2 copies break a maxCopies of 3. A card that
        // is missing from the content is refused here too.
        if (deck.allCards.GroupBy(entry => entry.id.id).Any(copies =>
            !data.Cards.TryGetValue(copies.Key, out var card) || copies.Sum(entry => entry.amount) > card.maxCopies))
            throw new Refusal("The deck holds too many copies of a card.");
        // Groups by the whole id, not only id.id, to compare with the copies that the player owns.
        if (deck.allCards.GroupBy(entry => entry.id)
            .Any(copies => copies.Sum(entry => entry.amount) > player.Cards.Count(copies.Key)))
            throw new Refusal("The deck holds cards that you do not own.");
    }
}
