namespace Korvu.Game.PlayerData;

// The decks of computer opponents.
public sealed partial class CardService
{
    const int FirstAIDeckID = 100000;
    const string AIDeckName = "AI Deck";

    /// <summary>The deck of the latest computer opponent.</summary>
    public Deck? aiDeck;

    public Deck? CurrentAIDeck => aiDeck;

    public void GenerateAIDeckFromList(LocalAIMasterData master, int aiKorvuID)
    {
        aiDeck = new Deck(master.id + FirstAIDeckID + 1, master.displayName + "'s Deck", aiKorvuID);
        aiDeck.AddCards([.. master.deckCardIds.Select(id => GetCard(new CardID(id, false))).OfType<Card>()]);
    }

    /// <summary>Gives a random computer opponent one copy of each card in the player's deck.</summary>
    public void GenerateAIDeckAsCopyOfPlayer(int aiKorvuID)
    {
        aiDeck = new Deck(FirstAIDeckID, AIDeckName, aiKorvuID);
        aiDeck.AddCards([.. (CurrentPlayerDeck?.cards ?? []).Select(entry => GetCard(entry.id)).OfType<Card>()]);
    }

    /// <summary>
    /// Creates a random deck from the card sets of the creature's traits and discipline. Currently unused.
    /// </summary>
    public void GenerateRandomAIDeck(KorvuAIData aiData, int aiKorvuID)
    {
        string[] cardSetNames = [aiData.Accessory, aiData.Clothes, aiData.Discipline, aiData.Eyes, aiData.Fur,
            aiData.Headwear, aiData.Mouth];
        var setIDs = m_cardSets.allCardSets.Where(set => cardSetNames.Contains(set.name))
            .Select(set => set.currentId).ToHashSet();
        var candidates = catalogCards.allCatalogDataList.Where(entry => setIDs.Contains(entry.card.cardSetID))
            .Select(entry => entry.card).ToList();
        aiDeck = new Deck(FirstAIDeckID, AIDeckName, aiKorvuID)
        {
            kavomariPower = AbilityService.instance.GetKorvuPowersFiltered(aiData.GetAIKorvuTraits(m_cardSets))
                .FirstOrDefault()?.playfabData.korvuPowerID ?? 0,
        };
        for (var missingCount = DeckSize; missingCount > 0 && candidates.Count > 0;)
        {
            var card = candidates[Random.Shared.Next(candidates.Count)];
            if (aiDeck.cards.Find(entry => entry.id == card.currentId)?.amount >= card.maxCopies)
            {
                candidates.Remove(card);
                continue;
            }
            aiDeck.AddCard(card);
            missingCount--;
        }
    }
}
