using Korvu.Records.Content;
using Quorvell.Data;

namespace Korvu.Game.PlayerData;

// The player's decks.
public sealed partial class CardService : IDeckOwner
{
    public const string PlayerPrefsUserDeckIDKey = "UserDeckID";

    /// <summary>The value of <see cref="currentUserDeckID"/> if no deck is selected.</summary>
    const int NoDeck = -1;

    /// <summary>Cards without a priority in the table get a random one from here on, so they come last.</summary>
    const int FirstRandomPriority = 31;

    public List<Deck> userDecks = [];
    public int currentUserDeckID;

    /// <summary>The decks on the server when they were last read or saved by this device.</summary>
    UserDecksOwnedData storedDecks = new();

    /// <summary>
    /// A copy of <see cref="userDecks"/> from that time. Decks whose creature this device does not know yet are
    /// missing.
    /// </summary>
    List<PlayfabDeck> knownDecks = [];
    Task lastSave = Task.CompletedTask;

    public List<Deck> PlayerDecks => userDecks;

    public List<Deck> ValidPlayerDecks => userDecks.FindAll(deck => deck.IsValid(this));

    /// <summary>The selected deck, or another one if it cannot be played. Null if the player has no decks.</summary>
    public Deck? CurrentPlayerDeck
    {
        get
        {
            if (GetCurrentPlayerDeckInternal() is { } chosen)
                return chosen;
            if (userDecks.Find(deck => deck.IsValid(this)) is { } playable)
            {
                SetPlayerDeck(playable);
                return playable;
            }
            if (userDecks.FirstOrDefault() is not { } first)
                return null;
            first.AddCards(GetPrioritisedCardsToFillDeck(first) ?? []);
            SetPlayerDeck(first);
            return first;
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

    /// <summary>Returns the lowest number without a deck, including decks that are still being built.</summary>
    public int GetNewDeckID(List<Deck>? localDeckbuildingDecks = null)
    {
        var taken = userDecks.Concat(localDeckbuildingDecks ?? []).Select(deck => deck.id)
            .Concat(storedDecks.allOwnedDecks.Select(deck => deck.DeckID)).ToHashSet();
        return Enumerable.Range(1, int.MaxValue).First(id => !taken.Contains(id));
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

    /// <summary>Removes the decks of a retired creature. The server has already done the same.</summary>
    public void RemoveKorvuDecks(int korvuID)
    {
        userDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        knownDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        storedDecks.allOwnedDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        if (GetCurrentPlayerDeckInternal() is null)
            currentUserDeckID = NoDeck;
    }

    /// <summary>
    /// Removes cards that no longer exist from all decks. Does nothing if the catalogue is empty, because it may not
    /// have been loaded.
    /// </summary>
    public async Task VerifyCardsInPlayerDecks()
    {
        if (catalogCards.allCatalogDataList.Count == 0)
            return;
        var removed = userDecks.Sum(deck => deck.cards.RemoveAll(line => GetCard(line.id) is null));
        if (removed > 0)
            await SaveDecks([.. userDecks]);
    }

    /// <summary>The cards with which a deck is filled automatically. Null if it is already full.</summary>
    public List<Card>? GetPrioritisedCardsToFillDeck(Deck deck) =>
        deck.GetNumCards() is var count && count < DeckSize
        ? GetPrioritisedCardsToAddToDeck(DeckSize - count, deck) : null;

    List<Card> GetPrioritisedCardsToAddToDeck(int numCardsToAdd, Deck deck)
    {
        var korvu = KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID)?.playfabData;
        var random = new Dictionary<int, int>();
        return
        [
            .. inventoryCards.allInventoryDataList
                .Where(row => korvu is null
                    || row.catalogCard.card.cardSetID is var set
                        && (korvu.kavomariAttributes.Contains(set) || korvu.diciplineID == set))
                .SelectMany(row => GetAddableCopies(row, deck))
                .OrderBy(copies => GetCardPriority(copies.id.id, random))
                .SelectMany(copies => Enumerable.Repeat(GetCard(copies.id)!, copies.amount))
                .Take(numCardsToAdd),
        ];
    }

    /// <summary>Returns the copies of a card that can still be added to the deck. Gold copies come first.</summary>
    static IEnumerable<DeckEntry> GetAddableCopies(FullInventoryCard row, Deck deck)
    {
        var owned = row.playfabInventoryCardData!;
        var (standard, gold) = (new CardID(owned.itemId, false), new CardID(owned.itemId, true));
        var (standardInDeck, goldInDeck) = (InDeck(standard, owned.countStandard), InDeck(gold, owned.countGold));
        var room = Math.Min(row.catalogCard.card.maxCopies, owned.countStandard + owned.countGold)
            - standardInDeck - goldInDeck;
        var takenGold = Math.Min(room, owned.countGold - goldInDeck);
        if (takenGold > 0)
        {
            room -= takenGold;
            yield return new DeckEntry(gold, takenGold);
        }
        var takenStandard = Math.Min(room, owned.countStandard - standardInDeck);
        if (takenStandard > 0)
            yield return new DeckEntry(standard, takenStandard);

        int InDeck(CardID id, int count) => count > 0 ? deck.cards.Find(line => line.id == id)?.amount ?? 0 : 0;
    }

    int GetCardPriority(int cardID, Dictionary<int, int> random)
    {
        if (m_cardPriorities.cardPriorities.ElementAtOrDefault(cardID) is not 0 and var listed)
            return listed;
        // Each card keeps its random number during the sorting.
        if (!random.TryGetValue(cardID, out var drawn))
            random[cardID] = drawn = Random.Shared.Next(FirstRandomPriority,
                Math.Max(FirstRandomPriority + 1, catalogCards.allCatalogDataList.Count));
        return drawn;
    }

    Deck? GetCurrentPlayerDeckInternal() => userDecks.Find(deck => deck.id == currentUserDeckID && deck.IsValid(this));

    /// <summary>
    /// Saves the player's changes after any earlier save. Decks that this device does not know stay on the server.
    /// </summary>
    Task<bool> SaveDecks(List<Deck> decks)
    {
        var known = knownDecks;
        var save = Save(lastSave);
        lastSave = save;
        return save;

        async Task<bool> Save(Task previousSave)
        {
            await previousSave.ConfigureAwait(
                ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            var wanted = decks.ConvertAll(CopyFromDeck);
            while (true)
            {
                var records = DeckMerge.Merge(known, wanted, storedDecks.allOwnedDecks);
                // A new deck may have got another number, because another device has used its number.
                foreach (var (deck, record) in decks.Zip(wanted))
                    deck.id = record.DeckID;
                var reply = await ServerService.User.UserPlayerData.UpdateDecksOwnedData(records,
                    storedDecks.SaveVersion);
                if (reply is { results: ResultsType.Success })
                {
                    SetDecks(new() { SaveVersion = storedDecks.SaveVersion + 1, allOwnedDecks = records });
                    return true;
                }
                // If another device has saved in the meantime, the answer contains its decks.
                if (reply is not { returningData.Length: > 0 }
                    || GameFunction.Read<UserDecksOwnedData>(reply.returningData) is not { } newer)
                    return false;
                SetDecks(newer);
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
        knownDecks = userDecks.ConvertAll(CopyFromDeck);
    }

    static PlayfabDeck CopyFromDeck(Deck deck) => new()
    {
        DeckID = deck.id, name = deck.name, kavomariID = deck.kavomariID, kavomariPower = deck.kavomariPower,
        cardBack = deck.cardBack,
        allCards = deck.cards.ConvertAll(line => new PlayfabDeck.DeckEntry(line.id, line.amount)),
    };

    void CreatePlayfabDeckData()
    {
        SetDecks(ServerService.User.UserPlayerData.userDecksOwnedData);
        VerifyAndSetDecks().Forget();
    }

    async Task VerifyAndSetDecks()
    {
        await VerifyCardsInPlayerDecks();
        // The first deck may be missing, because the server was not available when it should have been saved.
        if (userDecks.Count == 0
            && ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Find(IsReady) is { } slot)
            await AddNewDeckToData(CreateNewDeck(slot.korvuID, addCards: true));
        SetPlayerDeck(KeyedPlayerPrefs.Instance.ReadKeyedInt(PlayerPrefsUserDeckIDKey, NoDeck));

        static bool IsReady(KorvuSlotsPlayfabData.ActiveSlotData slot) =>
            KorvuService.instance.GetFullKorvuItemFromInventory(slot.korvuID)
                is { playfabData.hasCompletedKorvuCreation: true };
    }

    // The implementation of <see cref="IDeckOwner"/> for the rules for decks.

    int IDeckOwner.MaxNumCardsInDeck => DeckSize;

    bool IDeckOwner.OwnsCard(int cardId) => GetInventoryCard(cardId) is not null;

    KavomariCharacterPlayfabData? IDeckOwner.GetKorvu(int korvuID) =>
        KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.playfabData;

    Korvu_LocalData? IDeckOwner.GetKorvuLook(int korvuID) =>
        KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.localData;

    int IDeckOwner.GetCardSetIDFromTrait(string _trait) => KorvuService.instance.GetCardSetIDFromTrait(_trait);

    IReadOnlyList<KorvuPowerPlayfabData> IDeckOwner.GetPowers(List<int> traitCardSets) =>
        AbilityService.instance.GetKorvuPowersFiltered(traitCardSets).ConvertAll(power => power.playfabData);

    void IDeckOwner.LogInfo(string message) => Log.Info(message);
}
