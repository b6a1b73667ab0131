namespace Korvu.Game.PlayerData;

// Crafting and burning cards.
public sealed partial class CardService
{
    /// <summary>
    /// A mass burn keeps this number of copies of each card. Standard and gold copies are counted separately.
    /// </summary>
    public const int k_massBurnCardThreshold = 2;

    public const int k_massBurnLegendaryCardThreshold = 1;

    public bool CanAffordToCraftCard(CardID cardID) =>
        GetCardForgingData(cardID.id) is { } prices
        && ServerService.User.Currency.Essence >= prices.GetForgingCost(cardID.isGold);

    /// <summary>Crafts cards if the first number is positive, and burns them otherwise.</summary>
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

    /// <summary>
    /// Burns cards and removes them from decks that contain too many of them. The sign of the amounts does not matter.
    /// </summary>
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

    /// <summary>The names of the decks that would lose cards. Both lists have the same order.</summary>
    public List<string> GetAffectedDeckNamesFromBurningCards(List<CardID> cardIDs, List<int> numBurned) =>
    [
        .. userDecks.Where(deck => cardIDs.Zip(numBurned).Any(burn =>
            deck.cards.Find(line => line.id == burn.First) is { } line
            && GetNumOwnedCards(burn.First) - burn.Second < line.amount))
            .Select(deck => deck.name),
    ];

    /// <summary>
    /// Calculates what a mass burn would do, and returns the total Essence. The arrays are indexed by rarity, and the
    /// deltas are negative.
    /// </summary>
    public int GetMassBurnValues(
        out int[] cardsBurnedPerRarity, out int[] essenceGainedPerRarity, out List<CardIDData> cardIDs,
        out List<int> cardDeltasPerID)
    {
        (cardsBurnedPerRarity, essenceGainedPerRarity) =
            (new int[(int)CardRarityEnum.None], new int[(int)CardRarityEnum.None]);
        (cardIDs, cardDeltasPerID) = ([], []);
        foreach (var owned in inventoryCards.allInventoryDataList.Select(row => row.playfabInventoryCardData!))
        {
            if (GetCardRarity(owned.itemId)?.rarityType is not { } rarity
                || GetCardForgingData(rarity) is not { } prices)
                continue;
            var kept = rarity == CardRarityEnum.Legendary ? k_massBurnLegendaryCardThreshold : k_massBurnCardThreshold;
            foreach (var (isGold, count, value) in (ReadOnlySpan<(bool, int, int)>)
                [(false, owned.countStandard, prices.burnValue), (true, owned.countGold, prices.burnValueGold)])
            {
                var burned = count - kept;
                // The starting cards of a discipline cannot be burned.
                if (burned <= 0 || GetCard(new CardID(owned.itemId, isGold)) is { IsBaseDiscpline: true })
                    continue;
                cardIDs.Add(new CardIDData(owned.itemId, isGold, owned.itemInstanceId, false));
                cardDeltasPerID.Add(-burned);
                cardsBurnedPerRarity[(int)rarity] += burned;
                essenceGainedPerRarity[(int)rarity] += burned * value;
            }
        }
        return essenceGainedPerRarity.Sum();
    }

    void LimitToOwnedCopies(Deck deck, CardID card)
    {
        if (deck.cards.Find(line => line.id == card) is not { } line)
            return;
        line.amount = Math.Min(line.amount, GetNumOwnedCards(card));
        if (line.amount <= 0)
            deck.cards.Remove(line);
    }
}
