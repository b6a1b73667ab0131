/*
 * Turns the collection of a signed-in player into decks that he can play, one for each of his
 * finished Korvu. CreateDecksAsync grants currency, loads or creates the Korvu, and hands them one
 * by one to CreateDeckAsync, which draws random cards and has the missing ones crafted before it
 * returns the deck. All server functions go through CallFunctionAsync, which throws when the
 * server reports anything but success.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Records.Content;

namespace Korvu.Benchmarks.Soak;

static class DeckFactory
{
    const int NewKorvuCount = 3, CurrencyAmount = 1_000_000;

    // A new player can choose only between these disciplines.
    static readonly int[] StartingDisciplineIds =
        [(int)GameEnums.DisciplineEnum.Raderidaz, (int)GameEnums.DisciplineEnum.Taekwondoje];

    public static async Task<List<Deck>> CreateDecksAsync(BackendConnection connection)
    {
        await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Zozove, CurrencyAmount));
        await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Essence, CurrencyAmount));
        // Each value is a JSON dictionary of Korvu by number. They are merged into one list,
        // without those whose creation was never completed.
        var allKorvu = (await connection.CallAsync(new GetPlayerData(UserDataKeys.GetAllCollectionKeys()))).Values
            .SelectMany(json => RecordJson.Read<Dictionary<int, KavomariCharacterPlayfabData>>(json).Values)
            .Where(korvu => korvu.hasCompletedKorvuCreation).ToList();
        // Korvu from an earlier run are used again, so a device that comes back with the same
        // account does not collect more of them.
        if (allKorvu.Count == 0)
            for (var i = 0; i < NewKorvuCount; i++)
                allKorvu.Add(await CreateKorvuAsync(connection));
        var decks = new List<Deck>();
        foreach (var korvu in allKorvu)
            decks.Add(await CreateDeckAsync(connection, korvu));
        return decks;
    }

    static async Task<KavomariCharacterPlayfabData> CreateKorvuAsync(BackendConnection connection)
    {
        var reply = await CallFunctionAsync<CreateKorvuResultData>(connection, "CreateKorvu", new { });
        var korvu = reply.newKorvu!.korvuItem!.newKorvuData;
        // The choice is stored in the local object as well as sent to the server, since
        // CreateDeckAsync reads diciplineID from this object.
        korvu.diciplineID = StartingDisciplineIds[Random.Shared.Next(StartingDisciplineIds.Length)];
        await CallFunctionAsync<SelectDisciplineResultData>(connection, "DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = korvu.kavomariID, disciplineID = korvu.diciplineID });
        return korvu;
    }

    static async Task<Deck> CreateDeckAsync(BackendConnection connection, KavomariCharacterPlayfabData korvu)
    {
        var tables = GameTables.Shipped;
        // Repeating a card maxCopies times before the shuffle keeps the limit without a later
        // check: a card with maxCopies 2 can be drawn twice at most. If the pool is smaller than a
        // full deck, the deck gets the whole pool.
        var cards = tables.CardRules
            .Where(card => card.cardSetID == korvu.diciplineID
                || korvu.kavomariAttributes.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Repeat(card, card.maxCopies))
            .OrderBy(_ => Random.Shared.Next())
            .Take(tables.MatchSettings.MaxNumCardsInDeck).ToList();
        // The list still contains duplicates here, because the number of times an id occurs is the
        // number of copies needed.
        await CraftMissingCardsAsync(connection, cards.ConvertAll(card => card.currentId));
        var powers = tables.PowerTraits.allTraits;
        var powerId = powers.First(power => power.traits.Intersect(korvu.kavomariAttributes).Any()).id;
        return new Deck(korvu.kavomariID, cards.Select(card => new CardID(card.currentId, _isGold: false)))
        {
            kavomariPower = powerId,
        };
    }

    static async Task CraftMissingCardsAsync(BackendConnection connection, List<int> cardIds)
    {
        // The inventory is read again for each deck, so the amounts start from what the player
        // owns at that moment.
        var playerData = await connection.CallAsync(new GetPlayerData([UserDataKeys.CardInventoryData]));
        var inventory = RecordJson.Read<AllPlayfabCardInventoryData>(playerData[UserDataKeys.CardInventoryData]);
        var missingCards = cardIds.CountBy(id => id)
            .Select(cardCount => (Id: cardCount.Key, Amount: cardCount.Value - CountOwned(cardCount.Key)))
            .Where(card => card.Amount > 0).ToList();
        // Ids and amounts travel as two lists that belong together by position, so both have to
        // come from missingCards in the same order. If nothing is missing, the server is not
        // called.
        if (missingCards.Count > 0)
            await CallFunctionAsync<CraftCardsResultData>(connection, "CraftCards",
                new CardCraftingData(
                    [.. missingCards.Select(card => new CardIDData(
                        card.Id, _isGold: false, _cardInstanceID: "", _isBaseDisciplineCard: false))],
                    [.. missingCards.Select(card => card.Amount)]));

        // No row for an id means that the player owns none of it.
        int CountOwned(int id) => inventory.allInventoryCards.Find(row => row.itemId == id)?.countStandard ?? 0;
    }

    static async Task<T> CallFunctionAsync<T>(BackendConnection connection, string functionName, object request)
    {
        var reply = RecordJson.Read<ResultsData>(await connection.CallFunctionAsync(functionName, request));
        return reply.results == ResultsType.Success ? RecordJson.Read<T>(reply.returningData)
            : throw new InvalidOperationException($"{functionName}: {reply.failedMessage}");
    }
}
