/*
 * Loads, selects, fills and saves the player's decks. CreatePlayfabDeckData passes the server's
 * decks to SetDecks, which rebuilds userDecks; VerifyAndSetDecks then drops cards that no longer
 * exist, creates a first deck if there is none and restores the selection. Changes go through
 * SaveDecks, which waits for the save before it, merges the edits with lastKnownServerDecks and,
 * on success, calls SetDecks again. The userDecks, userDecksBeforeEdits and lastKnownServerDecks
 * lists must change together, because the merge finds the player's edits by comparing them.
 */
using Korvu.Records.Content;
using Quorvell.Data;

namespace Korvu.Game.PlayerData;

public sealed partial class CardService : IDeckOwner
{
    public const string PlayerPrefsUserDeckIDKey = "UserDeckID";

    /// <summary>
    /// GetNewDeckID numbers decks from 1 upwards, so -1 matches none of them.
    /// </summary>
    const int NoDeckID = -1;

    /// <summary>
    /// Cards without a priority in the table get a random one from this number upwards, so that they come last when a
    /// deck is filled.
    /// </summary>
    const int MinRandomPriority = 31;

    public List<Deck> userDecks = [];
    /// <summary>
    /// Only an id, because SetDecks replaces the Deck objects. Its deck may be gone or invalid by
    /// now, which GetCurrentPlayerDeckInternal checks on each lookup.
    /// </summary>
    public int currentUserDeckID;

    /// <summary>
    /// The decks and SaveVersion that the next save builds on. This can hold decks that userDecks
    /// leaves out because their Korvu is not in the inventory.
    /// </summary>
    UserDecksOwnedData lastKnownServerDecks = new();
    // A copy of userDecks as they were last loaded or saved, to find the player's edits since then.
    List<PlayfabDeck> userDecksBeforeEdits = [];
    /// <summary>
    /// The end of the save queue: each SaveDecks call waits for this task and then puts its own
    /// here.
    /// </summary>
    Task lastSaveTask = Task.CompletedTask;

    public List<Deck> PlayerDecks => userDecks;

    public List<Deck> ValidPlayerDecks => userDecks.FindAll(deck => deck.IsValid(this));

    /// <summary>The getter may select a different deck and add cards to it.</summary>
    public Deck? CurrentPlayerDeck
    {
        get
        {
            if (GetCurrentPlayerDeckInternal() is { } selectedDeck)
                return selectedDeck;
            // The selected deck is gone or invalid, so the first valid one replaces it, in the
            // stored preference too.
            if (userDecks.Find(deck => deck.IsValid(this)) is { } validDeck)
            {
                SetPlayerDeck(validDeck);
                return validDeck;
            }
            if (userDecks.FirstOrDefault() is not { } firstDeck)
                return null;
            // No deck is valid, so the first one is topped up with owned cards. It is returned
            // even if it is still invalid, and this getter does not save the added cards.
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

    /// <summary>
    /// Ignores an id that belongs to no valid deck, so the earlier selection stays.
    /// </summary>
    public void SetPlayerDeck(int deckID)
    {
        if (ValidPlayerDecks.Find(deck => deck.id == deckID) is { } validDeck)
            SetPlayerDeck(validDeck);
    }

    public int GetNumOfKorvuDecks(int korvuID) => userDecks.Count(deck => deck.kavomariID == korvuID);

    /// <summary>
    /// Returns the smallest free id. Server decks count as used even when userDecks hides them:
    /// with 1 and 4 in userDecks and 2 only on the server, the result is 3. Nothing reserves the
    /// id, so a second call before the deck is added returns it again.
    /// </summary>
    public int GetNewDeckID(List<Deck>? localDeckbuildingDecks = null)
    {
        var usedIDs = userDecks.Concat(localDeckbuildingDecks ?? []).Select(deck => deck.id)
            .Concat(lastKnownServerDecks.allOwnedDecks.Select(deck => deck.DeckID)).ToHashSet();
        return Enumerable.Range(1, int.MaxValue).First(id => !usedIDs.Contains(id));
    }

    /// <summary>
    /// Builds the deck in memory only; AddNewDeckToData saves it. Its power is the first that the
    /// Korvu's attributes allow, or 0 if they allow none.
    /// </summary>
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

    /// <summary>
    /// Passes a new list, so userDecks gets the deck only after the server has accepted it.
    /// </summary>
    public Task<bool> AddNewDeckToData(Deck deck) => SaveDecks([.. userDecks, deck]);

    public Task<bool> UpdateDecksOwnedData(List<Deck> newDecks) => SaveDecks(newDecks);

    /// <summary>Call this after the server has deleted the decks of the Korvu.</summary>
    public void RemoveKorvuDecks(int korvuID)
    {
        // The decks must leave all three lists, or the next merge would find differences that are
        // not the player's edits.
        userDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        userDecksBeforeEdits.RemoveAll(deck => deck.kavomariID == korvuID);
        lastKnownServerDecks.allOwnedDecks.RemoveAll(deck => deck.kavomariID == korvuID);
        if (GetCurrentPlayerDeckInternal() is null)
            currentUserDeckID = NoDeckID;
    }

    /// <summary>Removes cards from the player's decks if these cards no longer exist.</summary>
    public async Task VerifyCardsInPlayerDecks()
    {
        // Before the catalog is loaded, no card seems to exist.
        if (catalogCards.allCatalogDataList.Count == 0)
            return;
        // userDecksBeforeEdits still contains these cards, so the merge sees their removal as an
        // edit.
        var removedCount = userDecks.Sum(deck => deck.cards.RemoveAll(entry => GetCard(entry.id) is null));
        if (removedCount > 0)
            await SaveDecks([.. userDecks]);
    }

    /// <summary>
    /// Null means that the deck is already full. With a DeckSize of 30 and 28 cards in the deck, at
    /// most 2 are returned.
    /// </summary>
    public List<Card>? GetPrioritisedCardsToFillDeck(Deck deck) =>
        deck.GetNumCards() is var count && count < DeckSize
        ? GetPrioritisedCardsToAddToDeck(DeckSize - count, deck) : null;

    /// <summary>
    /// Takes owned cards whose set is among the Korvu's attributes or is its discipline; if the
    /// Korvu is not in the inventory, cards of every set qualify. OrderBy is stable, so the gold
    /// copies of a card stay ahead of its standard ones. The list is shorter than numCardsToAdd if
    /// too few copies are available.
    /// </summary>
    List<Card> GetPrioritisedCardsToAddToDeck(int numCardsToAdd, Deck deck)
    {
        var korvu = KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID)?.playfabData;
        var randomPrioritiesByCardID = new Dictionary<int, int>();
        return
        [
            .. inventoryCards.allInventoryDataList
                .Where(ownedCard => korvu is null
                    || ownedCard.catalogCard.card.cardSetID is var setID
                        && (korvu.kavomariAttributes.Contains(setID) || korvu.diciplineID == setID))
                .SelectMany(ownedCard => GetAddableCopies(ownedCard, deck))
                .OrderBy(entry => GetCardPriority(entry.id.id, randomPrioritiesByCardID))
                .SelectMany(entry => Enumerable.Repeat(GetCard(entry.id)!, entry.amount))
                .Take(numCardsToAdd),
        ];
    }

    /// <summary>
    /// Gold and standard copies share the maxCopies limit, and gold goes first. With maxCopies 3, 2
    /// gold and 2 standard copies owned and 1 standard in the deck, addableCount starts at min(3,
    /// 4) - 1 = 2; gold takes both, and nothing is left for standard.
    /// </summary>
    static IEnumerable<DeckEntry> GetAddableCopies(FullInventoryCard ownedCard, Deck deck)
    {
        var ownedCopies = ownedCard.playfabInventoryCardData!;
        List<(CardID Id, int OwnedCount)> ownedVersions =
        [
            (new(ownedCopies.itemId, _isGold: true), ownedCopies.countGold),
            (new(ownedCopies.itemId, _isGold: false), ownedCopies.countStandard),
        ];
        ownedVersions.RemoveAll(static version => version.OwnedCount == 0);
        var addableCount =
            Math.Min(ownedCard.catalogCard.card.maxCopies, ownedVersions.Sum(static version => version.OwnedCount))
            - ownedVersions.Sum(version => CountInDeck(version.Id));
        foreach (var (id, ownedCount) in ownedVersions)
        {
            var addedCount = Math.Min(addableCount, ownedCount - CountInDeck(id));
            if (addedCount <= 0)
                continue;
            addableCount -= addedCount;
            yield return new DeckEntry(id, addedCount);
        }

        int CountInDeck(CardID id) => deck.cards.Find(entry => entry.id == id)?.amount ?? 0;
    }

    /// <summary>
    /// Lower numbers come first. An id beyond the end of the table, or with 0 there, gets a random
    /// number that is remembered in the dictionary. Next excludes its upper bound, so Math.Max
    /// keeps the range from being empty: with 20 catalogue cards the result is 31.
    /// </summary>
    int GetCardPriority(int cardID, Dictionary<int, int> randomPrioritiesByCardID)
    {
        if (m_cardPriorities.cardPriorities.ElementAtOrDefault(cardID) is not 0 and var tablePriority)
            return tablePriority;
        // Standard and gold copies of a card must have the same priority to stay together.
        if (!randomPrioritiesByCardID.TryGetValue(cardID, out var randomPriority))
            randomPrioritiesByCardID[cardID] = randomPriority = Random.Shared.Next(MinRandomPriority,
                Math.Max(MinRandomPriority + 1, catalogCards.allCatalogDataList.Count));
        return randomPriority;
    }

    Deck? GetCurrentPlayerDeckInternal() => userDecks.Find(deck => deck.id == currentUserDeckID && deck.IsValid(this));

    Task<bool> SaveDecks(List<Deck> decks)
    {
        // Fetched before the wait, because an earlier save in the queue assigns a new
        // userDecksBeforeEdits, while these decks were edited from the present one.
        var originalDecks = userDecksBeforeEdits;
        var saveTask = SaveAfter(lastSaveTask);
        lastSaveTask = saveTask;
        return saveTask;

        async Task<bool> SaveAfter(Task previousSaveTask)
        {
            // A failed earlier save must not stop this one, so its exception is ignored here. The
            // caller of that save still gets it from its own task.
            await previousSaveTask.ConfigureAwait(
                ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            // Copied after the wait, so edits made to these Deck objects in the meantime are saved
            // too.
            var editedDecks = decks.ConvertAll(CopyFromDeck);
            while (true)
            {
                // Each round merges the same edits again, but into the server decks from the
                // latest reply.
                var mergedDecks = DeckMerge.Merge(originalDecks, editedDecks, lastKnownServerDecks.allOwnedDecks);
                // Merge gives a new deck in editedDecks another id if its id is already taken.
                foreach (var (deck, editedDeck) in decks.Zip(editedDecks))
                    deck.id = editedDeck.DeckID;
                var reply = await ServerService.User.UserPlayerData.UpdateDecksOwnedData(mergedDecks,
                    lastKnownServerDecks.SaveVersion);
                if (reply is { results: ResultsType.Success })
                {
                    // The new version is counted here and not read from the reply. SetDecks also
                    // replaces the Deck objects, so references from before the save no longer
                    // point into userDecks.
                    SetDecks(new()
                    {
                        SaveVersion = lastKnownServerDecks.SaveVersion + 1,
                        allOwnedDecks = mergedDecks,
                    });
                    return true;
                }
                // If another device has saved newer decks, the reply contains them.
                if (reply is not { returningData.Length: > 0 }
                    || ServerFunction.Parse<UserDecksOwnedData>(reply.returningData) is not { } newerServerDecks)
                    return false;
                // The next round starts from the newer decks. The player's edits survive in
                // editedDecks, although userDecks lacks them until that round succeeds.
                SetDecks(newerServerDecks);
            }
        }
    }

    /// <summary>
    /// Looks up each deck's Korvu, so the Korvu inventory must be loaded first, or the decks stay
    /// hidden.
    /// </summary>
    void SetDecks(UserDecksOwnedData serverDecks)
    {
        ServerService.User.UserPlayerData.userDecksOwnedData = lastKnownServerDecks = serverDecks;
        userDecks =
        [
            .. serverDecks.allOwnedDecks
                .Where(deck => KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID) is not null)
                .Select(deck => new Deck(deck, this)),
        ];
        // Copied from the new Deck objects and not from serverDecks, so that hidden decks, or
        // changes made by the Deck constructor, do not pass for edits.
        userDecksBeforeEdits = userDecks.ConvertAll(CopyFromDeck);
    }

    static PlayfabDeck CopyFromDeck(Deck deck) => new()
    {
        DeckID = deck.id, name = deck.name, kavomariID = deck.kavomariID, kavomariPower = deck.kavomariPower,
        cardBack = deck.cardBack,
        allCards = deck.cards.ConvertAll(entry => new PlayfabDeck.DeckEntry(entry.id, entry.amount)),
    };

    /// <summary>
    /// The decks are in place when this returns, but the checks, which may save, continue without
    /// being awaited.
    /// </summary>
    void CreatePlayfabDeckData()
    {
        SetDecks(ServerService.User.UserPlayerData.userDecksOwnedData);
        VerifyAndSetDecks().Forget();
    }

    async Task VerifyAndSetDecks()
    {
        await VerifyCardsInPlayerDecks();
        // The player has no deck if the server failed to save the first one.
        if (userDecks.Count == 0
            && ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Find(HasCompleteKorvu) is { } slot)
            await AddNewDeckToData(CreateNewDeck(slot.korvuID, addCards: true));
        // Comes last, because it accepts only a valid deck, and the steps above may repair or
        // create one. If the stored id does not fit, CurrentPlayerDeck chooses another deck when
        // it is read.
        SetPlayerDeck(KeyedPlayerPrefs.Instance.ReadKeyedInt(PlayerPrefsUserDeckIDKey, NoDeckID));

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
