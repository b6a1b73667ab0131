/*
 * Gives the player behind a signed-in connection currency, reads his finished creatures, recruits
 * some if he has none, and dresses each with a random deck. The calls run one after another on the
 * same connection, because each step uses what the one before has changed on the server. A server
 * function that does not succeed ends the whole work with an exception.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Records.Content;

namespace Korvu.Benchmarks.Soak;

/// <summary>Builds the decks of a device's player. No player may use cards that he does not own.</summary>
static class Collection
{
    const int Creatures = 3, Riches = 1_000_000;

    // The disciplines that a new player may choose.
    static readonly int[] disciplines = [(int)GameEnums.DisciplineEnum.Raderidaz,
        (int)GameEnums.DisciplineEnum.Taekwondoje];

    /// <summary>
    /// Recruits creatures if there are none, makes the cards that they need, and builds a deck for each.
    /// </summary>
    public static async Task<List<Deck>> GatherAsync(BackendConnection line)
    {
        await line.CallAsync(new GrantCurrency(VirtualCurrencies.Zozove, Riches));
        await line.CallAsync(new GrantCurrency(VirtualCurrencies.Essence, Riches));
        var creatures = (await line.CallAsync(new GetPlayerData(UserDataKeys.GetAllCollectionKeys()))).Values
            .SelectMany(block => RecordJson.Read<Dictionary<int, KavomariCharacterPlayfabData>>(block).Values)
            .Where(creature => creature.hasCompletedKorvuCreation).ToList();
        // It is all or nothing: a player without creatures gets three, but one who already has a
        // single creature gets no more.
        for (var i = creatures.Count == 0 ? Creatures : 0; i > 0; i--)
            creatures.Add(await RecruitAsync(line));
        var decks = new List<Deck>();
        foreach (var creature in creatures)
            decks.Add(await DressAsync(line, creature));
        return decks;
    }

    static async Task<KavomariCharacterPlayfabData> RecruitAsync(BackendConnection line)
    {
        var creature =
            (await RunAsync<CreateKorvuResultData>(line, "CreateKorvu", new { })).newKorvu!.korvuItem!.newKorvuData;
        // This copy came with the reply to the creation, before the choice, so the discipline is
        // written into it too. DressAsync selects the cards by it.
        creature.diciplineID = disciplines[Random.Shared.Next(disciplines.Length)];
        await RunAsync<SelectDisciplineResultData>(line, "DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = creature.kavomariID, disciplineID = creature.diciplineID });
        return creature;
    }

    static async Task<Deck> DressAsync(BackendConnection line, KavomariCharacterPlayfabData creature)
    {
        var tables = GameTables.Shipped;
        // Each suitable card enters the pool as often as a deck may hold it. With maxCopies 3 it
        // lies there three times, so the shuffled deck gets between none and three of it, never
        // more.
        var chosen = tables.CardCatalogue.Where(card => card.cardSetID == creature.diciplineID
            || creature.kavomariAttributes.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Repeat(card, card.maxCopies)).OrderBy(_ => Random.Shared.Next())
            .Take(tables.MatchSettings.MaxNumCardsInDeck).ToList();
        var owned =
            RecordJson.Read<AllPlayfabCardInventoryData>((await line.CallAsync(new GetPlayerData([UserDataKeys.CardInventoryData])))[UserDataKeys.CardInventoryData]);
        // For a card chosen three times and owned once, the amount is 2. Owned five times and
        // chosen twice gives -3, which the filter drops. A card without a row in the inventory
        // counts as owned 0 times.
        var missing = chosen.CountBy(card => card.currentId)
            .Select(copies =>
                (Id: copies.Key, Amount: copies.Value
                    - (owned.allInventoryCards.Find(row => row.itemId == copies.Key)?.countStandard ?? 0)))
            .Where(copies => copies.Amount > 0).ToList();
        if (missing.Count > 0)
            await RunAsync<CraftCardsResultData>(line, "CraftCards",
                new CardCraftingData([.. missing.Select(copies => new CardIDData(copies.Id, false, "", false))],
                    [.. missing.Select(copies => copies.Amount)]));
        // The power is the first group that shares a trait with the creature. First throws if no
        // group does.
        var power = tables.KorvPowerTraits.allTraits.First(group =>
            group.traits.Intersect(creature.kavomariAttributes).Any()).id;
        return new Deck(creature.kavomariID,
            chosen.Select(card => new CardID(card.currentId, false)))
        { kavomariPower = power };
    }

    /// <summary>
    /// The reply is wrapped twice: returningData is itself JSON, and is read as T only after a
    /// success.
    /// </summary>
    static async Task<T> RunAsync<T>(BackendConnection line, string function, object request)
    {
        var reply = RecordJson.Read<ResultsData>(await line.CallFunctionAsync(function, request));
        return reply.results == ResultsType.Success ? RecordJson.Read<T>(reply.returningData)
            : throw new InvalidOperationException($"{function}: {reply.failedMessage}");
    }
}
