namespace Korvu.Game.PlayerData;

// Crafting cards, and burning them for Essence, the currency for crafting.
public sealed partial class CardService
{
    // A mass burn removes surplus cards. It keeps this many standard copies of each card, and as many gold copies.
    public const int k_massBurnCardThreshold = 2;
    public const int k_massBurnLegendaryCardThreshold = 1;

    public bool CanAffordToCraftCard(CardID cardID) =>
        GetCardForgingData(cardID.id) is { } prices
        && ServerService.User.Currency.Essence >= prices.GetForgingCost(cardID.isGold);

    /// <summary>Crafts the cards if the first delta is positive, and otherwise burns them.</summary>
    public Task<bool> SaveCardChanges(List<CardIDData> _cardIDs, List<int> _cardDeltas) =>
        _cardDeltas[0] > 0 ? SaveCardCraftingAction(_cardIDs, _cardDeltas)
        : SaveCardDismantlingAction(_cardIDs, _cardDeltas);

    /// <summary>Crafts cards and adds them to the player's collection.</summary>
    public async Task<bool> SaveCardCraftingAction(List<CardIDData> _cardIDs, List<int> _cardDeltas)
    {
        var reply =
            await ServerService.User.UserPlayerData.SaveCardCraftingAction(new CardCraftingData(_cardIDs, _cardDeltas));
        if (reply.Result<CraftCardsResultData>() is not { newCards: { } crafted } result)
            return false;
        AddCardsToInventory(crafted);
        ServerService.User.Currency.Essence -= result.essenceCost;
        return true;
    }

    /// <summary>Burns cards, and removes them from decks if the player no longer owns enough copies.</summary>
    public async Task<bool> SaveCardDismantlingAction(List<CardIDData> _cardIDs, List<int> _cardDeltas)
    {
        for (var i = 0; i < _cardIDs.Count; i++)
        {
            _cardIDs[i].cardInstanceId = GetCardInstanceID(_cardIDs[i].cardId) ?? "";
            _cardDeltas[i] = Math.Abs(_cardDeltas[i]);
        }
        var reply =
            await ServerService.User.UserPlayerData.SaveCardDismantlingAction(new CardCraftingData(
                _cardIDs, _cardDeltas));
        if (reply.Result<DismantleCardsResultData>() is not { } result)
            return false;
        ServerService.User.Currency.Essence += result.essenceGained;
        inventoryCards.RemoveCards(_cardIDs, _cardDeltas);
        foreach (var deck in userDecks)
            foreach (var id in _cardIDs)
                LimitToOwnedCopies(deck, id.ToCardID());
        return true;
    }

    public List<string> GetAffectedDeckNamesFromBurningCard(CardID cardID, int numBurned) =>
        GetAffectedDeckNamesFromBurningCards([cardID], [numBurned]);

    /// <summary>Returns the names of the decks that would lose cards.</summary>
    /// <param name="numBurned">The number of copies to burn, for each of the cards.</param>
    public List<string> GetAffectedDeckNamesFromBurningCards(List<CardID> cardIDs, List<int> numBurned) =>
    [
        .. userDecks.Where(deck => cardIDs.Zip(numBurned).Any(burned =>
            deck.cards.Find(entry => entry.id == burned.First) is { } entry
            && GetNumOwnedCards(burned.First) - burned.Second < entry.amount))
            .Select(deck => deck.name),
    ];

    /// <summary>
    /// Calculates which cards a mass burn would remove, and returns how much Essence it would bring. The arrays have
    /// one number for each rarity.
    /// </summary>
    public int GetMassBurnValues(
        out int[] cardsBurnedPerRarity, out int[] essenceGainedPerRarity, out List<CardIDData> cardIDs,
        out List<int> cardDeltasPerID)
    {
        (cardsBurnedPerRarity, essenceGainedPerRarity) =
            (new int[(int)CardRarityEnum.None], new int[(int)CardRarityEnum.None]);
        (cardIDs, cardDeltasPerID) = ([], []);
        foreach (var ownedCopies in inventoryCards.allInventoryDataList.Select(row => row.playfabInventoryCardData!))
        {
            if (GetCardRarity(ownedCopies.itemId)?.rarityType is not { } rarity
                || GetCardForgingData(rarity) is not { } prices)
                continue;
            var keptCount = rarity == CardRarityEnum.Legendary
                ? k_massBurnLegendaryCardThreshold : k_massBurnCardThreshold;
            foreach (var (isGold, count, value) in (ReadOnlySpan<(bool, int, int)>)
                [(false, ownedCopies.countStandard, prices.burnValue),
                    (true, ownedCopies.countGold, prices.burnValueGold)])
            {
                var burnedCount = count - keptCount;
                // The starting cards of a discipline cannot be burned.
                if (burnedCount <= 0 || GetCard(new CardID(ownedCopies.itemId, isGold)) is { IsBaseDiscpline: true })
                    continue;
                cardIDs.Add(new CardIDData(ownedCopies.itemId, isGold, ownedCopies.itemInstanceId, false));
                cardDeltasPerID.Add(-burnedCount);
                cardsBurnedPerRarity[(int)rarity] += burnedCount;
                essenceGainedPerRarity[(int)rarity] += burnedCount * value;
            }
        }
        return essenceGainedPerRarity.Sum();
    }

    void LimitToOwnedCopies(Deck deck, CardID cardID)
    {
        if (deck.cards.Find(entry => entry.id == cardID) is not { } entry)
            return;
        entry.amount = Math.Min(entry.amount, GetNumOwnedCards(cardID));
        if (entry.amount <= 0)
            deck.cards.Remove(entry);
    }
}
