using Korvu.Records.Content;
using Quorvell.Data;

namespace Korvu.Game.PlayerData;

// The player's decks.
public sealed partial class CardService : IDeckOwner
{
    public const string PlayerPrefsUserDeckIDKey = "UserDeckID";

    /// <summary>The value of <see cref="currentUserDeckID"/> if no deck is selected.</summary>
    const int NoDeck = -1;

    /// <summary>
    /// Cards without a priority in the table get a random one. It is at least this number, so that they come last.
    /// </summary>
    const int MinRandomPriority = 31;

    public List<Deck> userDecks = [];
    public int currentUserDeckID;

    /// <summary>The player's decks on the server, as this device last read or saved them.</summary>
    UserDecksOwnedData storedDecks = new();

    /// <summary>A copy of <see cref="userDecks"/> without the player's unsaved changes.</summary>
    List<PlayfabDeck> unchangedDecks = [];

    Task lastSave = Task.CompletedTask;

    public List<Deck> PlayerDecks => userDecks;

    public List<Deck> ValidPlayerDecks => userDecks.FindAll(deck => deck.IsValid(this));

    /// <summary>
    /// The selected deck. If it cannot be played, another deck is selected. If none can be played, the first one is
    /// filled up and selected. Null if the player has no decks.
    /// </summary>
    public Deck? CurrentPlayerDeck
    {
        get
        {
            if (GetCurrentPlayerDeckInternal() is { } selected)
                return selected;
            if (userDecks.Find(deck => deck.IsValid(this)) is { } playable)
            {
                SetPlayerDeck(playable);
                return playable;
            }
            if (userDecks.FirstOrDefault() is not { } firstDeck)
                return null;
            firstDeck.AddCards(GetPrioritisedCardsToFillDeck(firstDeck) ?? []);
            SetPlayerDeck(firstDeck);
            return firstDeck;
        }
    }

    static int DeckSize => GameTables.Shipped.MatchSettings.MaxNumCardsInDeck;

    public void SetPlayerDeck(Deck deck)
    {
        currentUserDeckID = deck.id;
        KeyedPlayerPrefs.Instance.WriteKey(PlayerPrefsUserDeckIDKey, deck.id);
    }

    public void SetPlayerDeck(int deckID)
    {
        if (ValidPlayerDecks.Find(deck => deck.id == deckID) is { } found)
            SetPlayerDeck(found);
    }

    public int GetNumOfKorvuDecks(int korvuID) => userDecks.Count(deck => deck.kavomariID == korvuID);

    /// <summary>Returns the lowest id that no deck has, neither a saved one nor one of the given decks.</summary>
    public int GetNewDeckID(List<Deck>? localDeckbuildingDecks = null)
    {
        var usedIDs = userDecks.Concat(localDeckbuildingDecks ?? []).Select(deck => deck.id)
            .Concat(storedDecks.allOwnedDecks.Select(deck => deck.DeckID)).ToHashSet();
        return Enumerable.Range(1, int.MaxValue).First(id => !usedIDs.Contains(id));
    }

    /// <summary>Creates a deck that is not saved yet.</summary>
    public Deck CreateNewDeck(int korvuID, bool addCards)
    {
        var id = GetNewDeckID();
        var deck = new Deck(id, $"Deck {id}", korvuID);
        if (KorvuService.instance.GetFullKorvuItemFromInventory(korvuID) is { } korvu)
            deck.kavomariPower = AbilityService.instance.GetKorvuPowersFiltered(korvu.playfabData.kavomariAttributes)
                .FirstOrDefault()?.playfabData.korvuPowerID ?? 0;
        if (addCards)
            deck.AddCards(GetPrioritisedCardsToFillDeck(deck) ?? []);
        return deck;
    }

    public Task<bool> AddNewDeckToData(Deck deck) => SaveDecks([.. userDecks, deck]);

    /// <summary>Saves the player's decks. <see cref="userDecks"/> changes when the server has confirmed them.</summary>
    public Task<bool> UpdateDecksOwnedData(List<Deck> newDecks) => SaveDecks(newDecks);

    /// <summary>Removes a creature's decks from this device. The server has already deleted them.</summary>
    public void RemoveKorvuDecks(int korvuID)
    {
        userDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        unchangedDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        storedDecks.allOwnedDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        if (GetCurrentPlayerDeckInternal() is null)
            currentUserDeckID = NoDeck;
    }

    /// <summary>Removes cards from the player's decks if the game no longer has them.</summary>
    public async Task VerifyCardsInPlayerDecks()
    {
        // Until the cards of the game are loaded, all cards in the decks would seem to be missing.
        if (catalogCards.allCatalogDataList.Count == 0)
            return;
        var removedCount = userDecks.Sum(deck => deck.cards.RemoveAll(entry => GetCard(entry.id) is null));
        if (removedCount > 0)
            await SaveDecks([.. userDecks]);
    }

    /// <summary>Chooses cards for the free places of a deck. Returns null if the deck is full.</summary>
    public List<Card>? GetPrioritisedCardsToFillDeck(Deck deck) =>
        deck.GetNumCards() is var count && count < DeckSize
        ? GetPrioritisedCardsToAddToDeck(DeckSize - count, deck) : null;

    List<Card> GetPrioritisedCardsToAddToDeck(int numCardsToAdd, Deck deck)
    {
        var korvu = KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID)?.playfabData;
        var randomPriorities = new Dictionary<int, int>();
        return
        [
            .. inventoryCards.allInventoryDataList
                .Where(ownedCard => korvu is null
                    || ownedCard.catalogCard.card.cardSetID is var setID
                        && (korvu.kavomariAttributes.Contains(setID) || korvu.diciplineID == setID))
                .SelectMany(ownedCard => GetAddableCopies(ownedCard, deck))
                .OrderBy(copies => GetCardPriority(copies.id.id, randomPriorities))
                .SelectMany(copies => Enumerable.Repeat(GetCard(copies.id)!, copies.amount))
                .Take(numCardsToAdd),
        ];
    }

    /// <summary>Returns the copies of a card that can still be added to the deck. Gold copies come first.</summary>
    static IEnumerable<DeckEntry> GetAddableCopies(FullInventoryCard ownedCard, Deck deck)
    {
        var ownedCopies = ownedCard.playfabInventoryCardData!;
        var (standard, gold) = (new CardID(ownedCopies.itemId, false), new CardID(ownedCopies.itemId, true));
        var standardInDeck = CountInDeck(standard, ownedCopies.countStandard);
        var goldInDeck = CountInDeck(gold, ownedCopies.countGold);
        var addableCount =
            Math.Min(ownedCard.catalogCard.card.maxCopies, ownedCopies.countStandard + ownedCopies.countGold)
            - standardInDeck - goldInDeck;
        var addableGold = Math.Min(addableCount, ownedCopies.countGold - goldInDeck);
        if (addableGold > 0)
        {
            addableCount -= addableGold;
            yield return new DeckEntry(gold, addableGold);
        }
        var addableStandard = Math.Min(addableCount, ownedCopies.countStandard - standardInDeck);
        if (addableStandard > 0)
            yield return new DeckEntry(standard, addableStandard);

        int CountInDeck(CardID id, int ownedCount) =>
            ownedCount > 0 ? deck.cards.Find(entry => entry.id == id)?.amount ?? 0 : 0;
    }

    int GetCardPriority(int cardID, Dictionary<int, int> randomPriorities)
    {
        if (m_cardPriorities.cardPriorities.ElementAtOrDefault(cardID) is not 0 and var tablePriority)
            return tablePriority;
        // Standard and gold copies of a card share a random priority, so that they stay together.
        if (!randomPriorities.TryGetValue(cardID, out var randomPriority))
            randomPriorities[cardID] = randomPriority = Random.Shared.Next(MinRandomPriority,
                Math.Max(MinRandomPriority + 1, catalogCards.allCatalogDataList.Count));
        return randomPriority;
    }

    Deck? GetCurrentPlayerDeckInternal() => userDecks.Find(deck => deck.id == currentUserDeckID && deck.IsValid(this));

    /// <summary>
    /// Saves the player's decks when earlier saves are complete. Decks that another device has added are kept.
    /// </summary>
    Task<bool> SaveDecks(List<Deck> decks)
    {
        var original = unchangedDecks;
        var save = Save(lastSave);
        lastSave = save;
        return save;

        async Task<bool> Save(Task previousSave)
        {
            await previousSave.ConfigureAwait(
                ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            var edited = decks.ConvertAll(CopyFromDeck);
            while (true)
            {
                var records = DeckMerge.Merge(original, edited, storedDecks.allOwnedDecks);
                // A new deck gets another id if a deck from another device has already taken its id.
                foreach (var (deck, record) in decks.Zip(edited))
                    deck.id = record.DeckID;
                var reply = await ServerService.User.UserPlayerData.UpdateDecksOwnedData(records,
                    storedDecks.SaveVersion);
                if (reply is { results: ResultsType.Success })
                {
                    SetDecks(new() { SaveVersion = storedDecks.SaveVersion + 1, allOwnedDecks = records });
                    return true;
                }
                // The server refuses the decks if another device has changed them, and replies with the newer decks.
                if (reply is not { returningData.Length: > 0 }
                    || ServerFunction.Parse<UserDecksOwnedData>(reply.returningData) is not { } newerDecks)
                    return false;
                SetDecks(newerDecks);
            }
        }
    }

    void SetDecks(UserDecksOwnedData stored)
    {
        ServerService.User.UserPlayerData.userDecksOwnedData = storedDecks = stored;
        userDecks =
        [
            .. stored.allOwnedDecks
                .Where(deck => KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID) is not null)
                .Select(deck => new Deck(deck, this)),
        ];
        unchangedDecks = userDecks.ConvertAll(CopyFromDeck);
    }

    static PlayfabDeck CopyFromDeck(Deck deck) => new()
    {
        DeckID = deck.id, name = deck.name, kavomariID = deck.kavomariID, kavomariPower = deck.kavomariPower,
        cardBack = deck.cardBack,
        allCards = deck.cards.ConvertAll(entry => new PlayfabDeck.DeckEntry(entry.id, entry.amount)),
    };

    void CreatePlayfabDeckData()
    {
        SetDecks(ServerService.User.UserPlayerData.userDecksOwnedData);
        VerifyAndSetDecks().Forget();
    }

    async Task VerifyAndSetDecks()
    {
        await VerifyCardsInPlayerDecks();
        // The player's first deck is missing if the server could not save it.
        if (userDecks.Count == 0
            && ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Find(HasCompleteKorvu) is { } slot)
            await AddNewDeckToData(CreateNewDeck(slot.korvuID, addCards: true));
        SetPlayerDeck(KeyedPlayerPrefs.Instance.ReadKeyedInt(PlayerPrefsUserDeckIDKey, NoDeck));

        static bool HasCompleteKorvu(KorvuSlotsPlayfabData.ActiveSlotData slot) =>
            KorvuService.instance.GetFullKorvuItemFromInventory(slot.korvuID)
                is { playfabData.hasCompletedKorvuCreation: true };
    }

    int IDeckOwner.MaxNumCardsInDeck => DeckSize;

    bool IDeckOwner.OwnsCard(int cardId) => GetInventoryCard(cardId) is not null;

    KavomariCharacterPlayfabData? IDeckOwner.GetKorvu(int korvuID) =>
        KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.playfabData;

    Korvu_LocalData? IDeckOwner.GetKorvuLook(int korvuID) =>
        KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.localData;

    int IDeckOwner.GetCardSetIDFromTrait(string _trait) => KorvuService.instance.GetCardSetIDFromTrait(_trait);

    IReadOnlyList<KorvuPowerPlayfabData> IDeckOwner.GetPowers(List<int> traitCardSetIds) =>
        AbilityService.instance.GetKorvuPowersFiltered(traitCardSetIds).ConvertAll(power => power.playfabData);

    void IDeckOwner.LogInfo(string message) => Log.Info(message);
}
