/*
 * Reads and checks the card lists for CraftCards and DismantleCards, which also take their
 * parameter limit from MaxRequestBytes. An unfit entry refuses the whole request before the caller
 * has changed anything.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public static class CardCraftingRequestReader
{
    const int MaxEntries = 2000;
    const int MaxBytesPerEntry = 32;
    public const int MaxRequestBytes = MaxEntries * MaxBytesPerEntry;

    public static List<(CardID CardId, int Amount)> Read(CardCraftingData request, ContentLookup data)
    {
        var amounts = request.cardAmounts ?? [];
        if (request.cardIds.Count is 0 or > MaxEntries || request.isGolds.Count != request.cardIds.Count
            || amounts.Count != request.cardIds.Count)
            throw new Refusal("The lists of cards do not fit together.");
        // The ids 5 and 8 with golds false and true and amounts 2 and 1 become two plain copies of
        // 5 and one golden copy of 8. A card listed twice stays two entries, so callers must count
        // its copies anew for each.
        var cards = request.cardIds
            .Select((id, i) => (CardId: new CardID(id, request.isGolds[i]), Amount: amounts[i])).ToList();
        if (cards.Any(entry => entry.Amount is < 1 or > 10_000))
            throw new Refusal("The number of copies must be positive.");
        if (cards.Any(entry => !data.IsCollectible(entry.CardId)))
            throw new Refusal("This card can be neither crafted nor burned.");
        return cards;
    }
}
