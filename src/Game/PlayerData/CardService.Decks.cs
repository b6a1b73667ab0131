using Korvu.Records.Content;
using Quorvell.Data;

namespace Korvu.Game.PlayerData;

// The player's decks, and the one that he plays with.
public sealed partial class CardService : IDeckOwner
{
    public const string PlayerPrefsUserDeckIDKey = "UserDeckID";

    /// <summary>The id of no deck.</summary>
    const int NoDeck = -1;

    /// <summary>Cards with a preference of their own stand before all others.</summary>
    const int FirstRandomPriority = 31;

    public List<Deck> userDecks = [];
    public int currentUserDeckID;

    /// <summary>The decks as the server had them when they were last read or saved here.</summary>
    UserDecksOwnedData storedDecks = new();

    /// <summary>What <see cref="userDecks"/> were then. It lacks decks whose creature this device does not know yet.</summary>
    List<PlayfabDeck> knownDecks = [];
    Task saving = Task.CompletedTask;

    public List<Deck> PlayerDecks => userDecks;

    public List<Deck> ValidPlayerDecks => userDecks.FindAll(deck => deck.IsValid(this));

    /// <summary>The chosen deck. Where it cannot be played, another takes its place; null for a player without decks.</summary>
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

    /// <summary>The lowest number that no deck has, whether it is stored or still being built.</summary>
    public int GetNewDeckID(List<Deck>? localDeckbuildingDecks = null)
    {
        var taken = userDecks.Concat(localDeckbuildingDecks ?? []).Select(deck => deck.id)
            .Concat(storedDecks.allOwnedDecks.Select(deck => deck.DeckID)).ToHashSet();
        return Enumerable.Range(1, int.MaxValue).First(id => !taken.Contains(id));
    }

    /// <summary>A deck that is neither in the list nor saved yet.</summary>
    public Deck CreateNewDeck(int korvuID, bool addCards)
    {
        var id = GetNewDeckID();
        var deck = new Deck(id, $"Deck {id}", korvuID);
        if (KorvuService.instance.GetFullKorvuItemFromInventory(korvuID) is { } korvu)
            deck.kavomariPower = AbilityService.instance.GetKorvuPowersFiltered(korvu.playfabData.kavomariAttributes).FirstOrDefault()?.playfabData.korvuPowerID ?? 0;
        if (addCards)
            deck.AddCards(GetPrioritisedCardsToFillDeck(deck) ?? []);
        return deck;
    }

    public Task<bool> AddNewDeckToData(Deck deck) => SaveDecks([.. userDecks, deck]);

    /// <summary>Stores the player's decks; <see cref="userDecks"/> changes once the server has them.</summary>
    public Task<bool> UpdateDecksOwnedData(List<Deck> newDecks) => SaveDecks(newDecks);

    /// <summary>For a creature that has gone; the server has removed them already.</summary>
    public void RemoveKorvuDecks(int korvuID)
    {
        userDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        knownDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        storedDecks.allOwnedDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        if (GetCurrentPlayerDeckInternal() is null)
            currentUserDeckID = NoDeck;
    }

    /// <summary>Takes out what the game no longer has. Where it knows no card at all, the cards are not to blame.</summary>
    public async Task VerifyCardsInPlayerDecks()
    {
        if (catalogCards.allCatalogDataList.Count == 0)
            return;
        var removed = userDecks.Sum(deck => deck.cards.RemoveAll(line => GetCard(line.id) is null));
        if (removed > 0)
            await SaveDecks([.. userDecks]);
    }

    /// <summary>What an automatic deck takes next from the player's cards; null for a full deck.</summary>
    public List<Card>? GetPrioritisedCardsToFillDeck(Deck deck) =>
        deck.GetNumCards() is var count && count < DeckSize ? GetPrioritisedCardsToAddToDeck(DeckSize - count, deck) : null;

    List<Card> GetPrioritisedCardsToAddToDeck(int numCardsToAdd, Deck deck)
    {
        var korvu = KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID)?.playfabData;
        var random = new Dictionary<int, int>();
        return
        [
            .. inventoryCards.allInventoryDataList
                .Where(row => korvu is null
                    || row.catalogCard.card.cardSetID is var set && (korvu.kavomariAttributes.Contains(set) || korvu.diciplineID == set))
                .SelectMany(row => FreeCopies(row, deck))
                .OrderBy(copies => GetCardPriority(copies.id.id, random))
                .SelectMany(copies => Enumerable.Repeat(GetCard(copies.id)!, copies.amount))
                .Take(numCardsToAdd),
        ];
    }

    /// <summary>What a deck may still take of an owned card, gold copies first.</summary>
    static IEnumerable<DeckEntry> FreeCopies(FullInventoryCard row, Deck deck)
    {
        var owned = row.playfabInventoryCardData!;
        var (standard, gold) = (new CardID(owned.itemId, false), new CardID(owned.itemId, true));
        var (standardInDeck, goldInDeck) = (InDeck(standard, owned.countStandard), InDeck(gold, owned.countGold));
        var room = Math.Min(row.catalogCard.card.maxCopies, owned.countStandard + owned.countGold) - standardInDeck - goldInDeck;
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
        // One draw for each card, so that the order stays an order.
        if (!random.TryGetValue(cardID, out var drawn))
            random[cardID] = drawn = Random.Shared.Next(FirstRandomPriority, Math.Max(FirstRandomPriority + 1, catalogCards.allCatalogDataList.Count));
        return drawn;
    }

    Deck? GetCurrentPlayerDeckInternal() => userDecks.Find(deck => deck.id == currentUserDeckID && deck.IsValid(this));

    /// <summary>
    /// Stores what the player has changed in the decks that this device knows. All others stay as they are on the server.
    /// One save follows the other.
    /// </summary>
    Task<bool> SaveDecks(List<Deck> decks)
    {
        var known = knownDecks;
        var turn = Save(saving);
        saving = turn;
        return turn;

        async Task<bool> Save(Task before)
        {
            await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            var wanted = decks.ConvertAll(CopyFromDeck);
            while (true)
            {
                var records = DeckChanges.Repeat(known, wanted, storedDecks.allOwnedDecks);
                // A new deck may have got another number, by which the caller has to know it.
                foreach (var (deck, record) in decks.Zip(wanted))
                    deck.id = record.DeckID;
                var reply = await ServerService.User.UserPlayerData.UpdateDecksOwnedData(records, storedDecks.SaveVersion);
                if (reply is { results: ResultsType.Success })
                {
                    TakeIn(new() { SaveVersion = storedDecks.SaveVersion + 1, allOwnedDecks = records });
                    return true;
                }
                // Another device may have saved meanwhile. The answer is what it has stored.
                if (reply is not { returningData.Length: > 0 }
                    || GameFunction.Read<UserDecksOwnedData>(reply.returningData) is not { } newer)
                    return false;
                TakeIn(newer);
            }
        }
    }

    void TakeIn(UserDecksOwnedData stored)
    {
        ServerService.User.UserPlayerData.userDecksOwnedData = storedDecks = stored;
        userDecks =
        [
            .. stored.allOwnedDecks.Where(deck => KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID) is not null)
                .Select(deck => new Deck(deck, this)),
        ];
        knownDecks = userDecks.ConvertAll(CopyFromDeck);
    }

    static PlayfabDeck CopyFromDeck(Deck deck) => new()
    {
        DeckID = deck.id, name = deck.name, kavomariID = deck.kavomariID, kavomariPower = deck.kavomariPower, cardBack = deck.cardBack,
        allCards = deck.cards.ConvertAll(line => new PlayfabDeck.DeckEntry(line.id, line.amount)),
    };

    void CreatePlayfabDeckData()
    {
        TakeIn(ServerService.User.UserPlayerData.userDecksOwnedData);
        VerifyAndSetDecks().Forget();
    }

    async Task VerifyAndSetDecks()
    {
        await VerifyCardsInPlayerDecks();
        // The server may have been away when the first one was to be saved.
        if (userDecks.Count == 0 && ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Find(static slot =>
            KorvuService.instance.GetFullKorvuItemFromInventory(slot.korvuID) is { playfabData.hasCompletedKorvuCreation: true }) is { } slot)
            await AddNewDeckToData(CreateNewDeck(slot.korvuID, addCards: true));
        SetPlayerDeck(KeyedPlayerPrefs.Instance.ReadKeyedInt(PlayerPrefsUserDeckIDKey, NoDeck));
    }

    // What the rules of decks ask.

    int IDeckOwner.MaxNumCardsInDeck => DeckSize;

    bool IDeckOwner.OwnsCard(int cardId) => GetInventoryCard(cardId) is not null;

    KavomariCharacterPlayfabData? IDeckOwner.GetKorvu(int korvuID) => KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.playfabData;

    Korvu_LocalData? IDeckOwner.GetKorvuLook(int korvuID) => KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.localData;

    int IDeckOwner.GetCardSetIDFromTrait(string _trait) => KorvuService.instance.GetCardSetIDFromTrait(_trait);

    IReadOnlyList<KorvuPowerPlayfabData> IDeckOwner.GetPowers(List<int> traitCardSets) =>
        AbilityService.instance.GetKorvuPowersFiltered(traitCardSets).ConvertAll(power => power.playfabData);

    void IDeckOwner.LogInfo(string message) => Log.Info(message);
}
