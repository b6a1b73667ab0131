using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Records.Content;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Creates random decks for a player. First grants the player currency and crafts the missing cards, because the
/// server refuses decks with cards that the player does not own.
/// </summary>
static class DeckFactory
{
    const int NewCreatureCount = 3, CurrencyAmount = 1_000_000;

    // A new player can choose only between these disciplines.
    static readonly int[] startingDisciplines =
        [(int)GameEnums.DisciplineEnum.Raderidaz, (int)GameEnums.DisciplineEnum.Taekwondoje];

    /// <summary>
    /// Creates a deck for each creature of the player. A player without creatures first gets three of them.
    /// </summary>
    public static async Task<List<Deck>> CreateDecksAsync(BackendConnection connection)
    {
        await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Zozove, CurrencyAmount));
        await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Essence, CurrencyAmount));
        var creatures = (await connection.CallAsync(new GetPlayerData(UserDataKeys.GetAllCollectionKeys()))).Values
            .SelectMany(json => RecordJson.Read<Dictionary<int, KavomariCharacterPlayfabData>>(json).Values)
            .Where(creature => creature.hasCompletedKorvuCreation).ToList();
        if (creatures.Count == 0)
            for (var i = 0; i < NewCreatureCount; i++)
                creatures.Add(await CreateCreatureAsync(connection));
        var decks = new List<Deck>();
        foreach (var creature in creatures)
            decks.Add(await CreateDeckAsync(connection, creature));
        return decks;
    }

    static async Task<KavomariCharacterPlayfabData> CreateCreatureAsync(BackendConnection connection)
    {
        var reply = await CallFunctionAsync<CreateKorvuResultData>(connection, "CreateKorvu", new { });
        var creature = reply.newKorvu!.korvuItem!.newKorvuData;
        creature.diciplineID = startingDisciplines[Random.Shared.Next(startingDisciplines.Length)];
        await CallFunctionAsync<SelectDisciplineResultData>(connection, "DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = creature.kavomariID, disciplineID = creature.diciplineID });
        return creature;
    }

    static async Task<Deck> CreateDeckAsync(BackendConnection connection, KavomariCharacterPlayfabData creature)
    {
        var tables = GameTables.Shipped;
        var cards = tables.CardCatalogue
            .Where(card => card.cardSetID == creature.diciplineID
                || creature.kavomariAttributes.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Repeat(card, card.maxCopies))
            .OrderBy(_ => Random.Shared.Next())
            .Take(tables.MatchSettings.MaxNumCardsInDeck).ToList();
        await CraftMissingCardsAsync(connection, cards.ConvertAll(card => card.currentId));
        var powerId = tables.KorvPowerTraits.allTraits
            .First(group => group.traits.Intersect(creature.kavomariAttributes).Any()).id;
        return new Deck(creature.kavomariID, cards.Select(card => new CardID(card.currentId, false)))
        {
            kavomariPower = powerId,
        };
    }

    static async Task CraftMissingCardsAsync(BackendConnection connection, List<int> cardIds)
    {
        var data = await connection.CallAsync(new GetPlayerData([UserDataKeys.CardInventoryData]));
        var inventory = RecordJson.Read<AllPlayfabCardInventoryData>(data[UserDataKeys.CardInventoryData]);
        var missingCards = cardIds.CountBy(id => id)
            .Select(cardCount => (Id: cardCount.Key, Amount: cardCount.Value - CountOwned(cardCount.Key)))
            .Where(card => card.Amount > 0).ToList();
        if (missingCards.Count > 0)
            await CallFunctionAsync<CraftCardsResultData>(connection, "CraftCards",
                new CardCraftingData([.. missingCards.Select(card => new CardIDData(card.Id, false, "", false))],
                    [.. missingCards.Select(card => card.Amount)]));

        int CountOwned(int id) => inventory.allInventoryCards.Find(row => row.itemId == id)?.countStandard ?? 0;
    }

    static async Task<T> CallFunctionAsync<T>(BackendConnection connection, string function, object request)
    {
        var reply = RecordJson.Read<ResultsData>(await connection.CallFunctionAsync(function, request));
        return reply.results == ResultsType.Success ? RecordJson.Read<T>(reply.returningData)
            : throw new InvalidOperationException($"{function}: {reply.failedMessage}");
    }
}
