/*
 * Builds the AI opponent's deck from a list of card ids, from the player's current deck or at
 * random from card sets. Each method replaces aiDeck, so only the latest deck is kept.
 */
namespace Korvu.Game.PlayerData;

public sealed partial class CardService
{
    /// <summary>
    /// Far above the player's deck ids, which count up from 1.
    /// </summary>
    const int FirstAIDeckID = 100000;
    const string AIDeckName = "AI Deck";

    public Deck? aiDeck;

    public Deck? CurrentAIDeck => aiDeck;

    public void GenerateAIDeckFromList(LocalAIMasterData master, int aiKorvuID)
    {
        aiDeck = new Deck(master.id + FirstAIDeckID + 1, master.displayName + "'s Deck", aiKorvuID);
        // GetCard returns null for an unknown id and OfType drops it, so the deck can have fewer
        // cards than the list.
        aiDeck.AddCards([.. master.deckCardIds.Select(id => GetCard(new CardID(id, _isGold: false))).OfType<Card>()]);
    }

    public void GenerateAIDeckAsCopyOfPlayer(int aiKorvuID)
    {
        aiDeck = new Deck(FirstAIDeckID, AIDeckName, aiKorvuID);
        aiDeck.AddCards([.. (CurrentPlayerDeck?.cards ?? []).Select(entry => GetCard(entry.id)).OfType<Card>()]);
    }

    /// <summary>Currently unused, except in tests.</summary>
    public void GenerateRandomAIDeck(KorvuAIData aiData, int aiKorvuID)
    {
        string[] cardSetNames = [aiData.Accessory, aiData.Clothes, aiData.Discipline, aiData.Eyes, aiData.Fur,
            aiData.Headwear, aiData.Mouth];
        var setIDs = m_cardSets.allCardSets.Where(set => cardSetNames.Contains(set.name))
            .Select(set => set.currentId).ToHashSet();
        var candidates = catalogCards.allCatalogDataList
            .Where(catalogCard => setIDs.Contains(catalogCard.card.cardSetID))
            .Select(catalogCard => catalogCard.card).ToList();
        aiDeck = new Deck(FirstAIDeckID, AIDeckName, aiKorvuID)
        {
            kavomariPower = AbilityService.instance.GetKorvuPowersFiltered(aiData.GetAIKorvuTraits(m_cardSets))
                .FirstOrDefault()?.playfabData.korvuPowerID ?? 0,
        };
        // Each pass either adds a card or drops a candidate that has reached maxCopies, so the
        // loop also ends when the sets have too few cards. Gold and standard versions are separate
        // candidates and are counted separately.
        for (var missingCardCount = DeckSize; missingCardCount > 0 && candidates.Count > 0;)
        {
            var card = candidates[Random.Shared.Next(candidates.Count)];
            if (aiDeck.cards.Find(entry => entry.id == card.currentId)?.amount >= card.maxCopies)
            {
                candidates.Remove(card);
                continue;
            }
            aiDeck.AddCard(card);
            missingCardCount--;
        }
    }
}
