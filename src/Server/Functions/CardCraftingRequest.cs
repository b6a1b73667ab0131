/*
 * Turns the three parallel lists of a request into pairs of card and amount, and refuses the whole
 * request if a single entry is unfit. Read compares the lengths of the lists first, because it
 * then reads all three by the same index.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Reads which cards a player wants to craft or dismantle.</summary>
public static class CardCraftingRequest
{
    const int MaxCards = 2000;

    /// <summary>The maximum size of a request: 32 bytes for each card.</summary>
    public const int MaxBytes = 32 * MaxCards;

    public static List<(CardID Card, int Amount)> Read(CardCraftingData request, GameData data)
    {
        // A missing list counts as empty and is therefore refused below, since at least one card
        // is required.
        var amounts = request.cardAmounts ?? [];
        if (request.cardIds.Count is 0 or > MaxCards || request.isGolds.Count != request.cardIds.Count
            || amounts.Count != request.cardIds.Count)
            throw new Refusal("The lists of cards do not fit together.");
        var cards = request.cardIds
            .Select((id, i) => (Card: new CardID(id, request.isGolds[i]), Amount: amounts[i])).ToList();
        // With at most 2000 entries, the upper limit keeps the total to 20,000,000 copies, well
        // within an int.
        if (cards.Any(entry => entry.Amount is < 1 or > 10_000))
            throw new Refusal("The number of copies must be positive.");
        if (cards.Any(entry => !data.IsCollectible(entry.Card)))
            throw new Refusal("This card can be neither crafted nor burned.");
        return cards;
    }
}
