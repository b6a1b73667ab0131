/*
 * Crafts and burns the player's cards for Essence, and works out what a burn would bring and which
 * decks it would affect. Both save methods ask the server first and change the local cards and
 * Essence only if the reply contains a result. A burn then also trims the decks through
 * LimitToOwnedCopies. GetMassBurnValues only calculates, but its cardIDs and cardDeltasPerID lists
 * have the form that CraftOrBurnCards takes.
 */
namespace Korvu.Game.PlayerData;

public sealed partial class CardService
{
    // A mass burn keeps this many copies of each card. Standard and gold copies are counted separately.
    public const int k_massBurnCardThreshold = 2;
    public const int k_massBurnLegendaryCardThreshold = 1;

    /// <summary>
    /// Checks the price of a single copy. The answer is false if the card or its prices are
    /// unknown.
    /// </summary>
    public bool CanAffordToCraftCard(CardID cardID) =>
        GetCardForgingData(cardID.id) is { } prices
        && ServerService.User.Currency.Essence >= prices.GetForgingCost(cardID.isGold);

    /// <summary>Crafts the cards if the deltas are positive, and burns them if the deltas are negative.</summary>
    public Task<bool> CraftOrBurnCards(List<CardIDData> _cardIDs, List<int> _cardDeltas) =>
        _cardDeltas[0] > 0 ? SaveCardCraftingAction(_cardIDs, _cardDeltas)
        : SaveCardDismantlingAction(_cardIDs, _cardDeltas);

    /// <summary>
    /// The new cards and the cost come from the server's result, not from the request.
    /// </summary>
    public async Task<bool> SaveCardCraftingAction(List<CardIDData> _cardIDs, List<int> _cardDeltas)
    {
        var reply = await ServerService.User.UserPlayerData.SaveCardCraftingAction(
            new CardCraftingData(_cardIDs, _cardDeltas));
        if (reply.Result<CraftCardsResultData>() is not { newCards: { } craftedCards } result)
            return false;
        AddCardsToInventory(craftedCards);
        ServerService.User.Currency.Essence -= result.essenceCost;
        return true;
    }

    /// <summary>
    /// Changes the caller's lists in place, even if the server then refuses: it fills in the
    /// instance ids and makes the counts positive, so a delta of -2 is sent as 2.
    /// </summary>
    public async Task<bool> SaveCardDismantlingAction(List<CardIDData> _cardIDs, List<int> _cardDeltas)
    {
        for (var i = 0; i < _cardIDs.Count; i++)
        {
            _cardIDs[i].cardInstanceId = GetCardInstanceID(_cardIDs[i].cardId) ?? "";
            _cardDeltas[i] = Math.Abs(_cardDeltas[i]);
        }
        var reply = await ServerService.User.UserPlayerData.SaveCardDismantlingAction(
            new CardCraftingData(_cardIDs, _cardDeltas));
        if (reply.Result<DismantleCardsResultData>() is not { } result)
            return false;
        ServerService.User.Currency.Essence += result.essenceGained;
        inventoryCards.RemoveCards(_cardIDs, _cardDeltas);
        // Must follow RemoveCards, because the decks are limited to the counts that are left in
        // the inventory.
        foreach (var deck in userDecks)
            foreach (var id in _cardIDs)
                LimitToOwnedCopies(deck, id.ToCardID());
        return true;
    }

    public List<string> GetAffectedDeckNamesFromBurningCard(CardID cardID, int numBurned) =>
        GetAffectedDeckNamesFromBurningCards([cardID], [numBurned]);

    /// <summary>
    /// Names the decks that use more copies than would remain: with 4 owned, 2 burned and 3 in the
    /// deck, 2 &lt; 3 holds. The counts are positive here, unlike the deltas of a burn, and belong
    /// to the card at the same index.
    /// </summary>
    public List<string> GetAffectedDeckNamesFromBurningCards(List<CardID> cardIDs, List<int> numBurned) =>
    [
        .. userDecks.Where(deck => cardIDs.Zip(numBurned, (id, count) => (id, count)).Any(burned =>
            deck.cards.Find(entry => entry.id == burned.id) is { } entry
            && GetNumOwnedCards(burned.id) - burned.count < entry.amount))
            .Select(deck => deck.name),
    ];

    /// <summary>Returns how much Essence a mass burn would bring.</summary>
    public int GetMassBurnValues(
        out int[] cardsBurnedPerRarity, out int[] essenceGainedPerRarity, out List<CardIDData> cardIDs,
        out List<int> cardDeltasPerID)
    {
        // The value of None serves as the array length, so the rarities below it can be used as
        // indexes.
        const int rarityCount = (int)CardRarityEnum.None;
        (cardsBurnedPerRarity, essenceGainedPerRarity) = (new int[rarityCount], new int[rarityCount]);
        (cardIDs, cardDeltasPerID) = ([], []);
        foreach (var ownedCopies in inventoryCards.allInventoryDataList.Select(card => card.playfabInventoryCardData!))
        {
            if (GetCardRarity(ownedCopies.itemId)?.rarityType is not { } rarity
                || GetCardForgingData(rarity) is not { } prices)
                continue;
            var keptCount = rarity == CardRarityEnum.Legendary
                ? k_massBurnLegendaryCardThreshold : k_massBurnCardThreshold;
            foreach (var (isGold, ownedCount, essencePerCopy) in (ReadOnlySpan<(bool, int, int)>)
                [(false, ownedCopies.countStandard, prices.burnValue),
                    (true, ownedCopies.countGold, prices.burnValueGold)])
            {
                // With a threshold of 2, 5 standard and 2 gold copies give 3 and 0, so only the
                // standard version is listed.
                var burnedCount = ownedCount - keptCount;
                if (burnedCount <= 0 || GetCard(new CardID(ownedCopies.itemId, isGold)) is { IsBaseDiscpline: true })
                    continue;
                cardIDs.Add(new CardIDData(ownedCopies.itemId, isGold, ownedCopies.itemInstanceId,
                    _isBaseDisciplineCard: false));
                // CraftOrBurnCards takes a positive first delta as crafting, so a burn needs
                // negative ones.
                cardDeltasPerID.Add(-burnedCount);
                cardsBurnedPerRarity[(int)rarity] += burnedCount;
                essenceGainedPerRarity[(int)rarity] += burnedCount * essencePerCopy;
            }
        }
        return essenceGainedPerRarity.Sum();
    }

    /// <summary>
    /// An entry that reaches zero is removed, so the deck keeps no empty entries. Other cards in
    /// the deck stay as they are.
    /// </summary>
    void LimitToOwnedCopies(Deck deck, CardID cardID)
    {
        if (deck.cards.Find(entry => entry.id == cardID) is not { } entry)
            return;
        entry.amount = Math.Min(entry.amount, GetNumOwnedCards(cardID));
        if (entry.amount <= 0)
            deck.cards.Remove(entry);
    }
}
