/*
 * Supplies a match with decks, quest progress and a place to report results, all in memory.
 * Progress and reports are kept in the object, where a test can read them after the match. The two
 * static methods build decks from the shipped game tables and also provide the starting values of
 * the deck properties.
 */
using Korvu.Game.Battle.Match;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.Battle;

/// <summary>A test account with one deck for the player and one for the computer.</summary>
[TestService]
public sealed class TestMatchAccount : IMatchAccount, IServiceStandard
{
    readonly Dictionary<GameEnums.QuestTrackedStat, int> questProgress = [];

    public string DisplayName { get; set; } = "Rookie#1";

    public Deck? CurrentPlayerDeck { get; set; } = CreateLegalDeck(0);

    public Deck? aiDeck { get; set; } = GetMasterDeck(1);

    public List<EndMatchRequestData> ReportedResults { get; } = [];

    public int CheatReportCount { get; private set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    /// <summary>
    /// A statistic that was never updated counts as 0.
    /// </summary>
    public int GetQuestProgress(GameEnums.QuestTrackedStat statistic) => questProgress.GetValueOrDefault(statistic);

    /// <summary>
    /// Adds to the old value: updates of 2 and then 3 give 5.
    /// </summary>
    public void UpdateQuestData(GameEnums.QuestTrackedStat trackedValue, int amount) =>
        questProgress[trackedValue] = GetQuestProgress(trackedValue) + amount;

    public void FlagBehaviour() => CheatReportCount++;

    public Task<bool?> EndMatchResults(EndMatchRequestData request)
    {
        ReportedResults.Add(request);
        // The task is already complete, so a caller that awaits it goes on without a delay.
        return Task.FromResult<bool?>(true);
    }

    public static Deck GetMasterDeck(int master)
    {
        var tables = GameTables.Shipped;
        // The same index picks a row from two tables, so it must exist in both.
        var row = tables.Masters.allLocalMasterData[master];
        // Against the computer, any creature can use any deck.
        var creatureId = tables.KorvuLooks.korvuLocalData[master].id;
        return new Deck(creatureId, row.deckCardIds.Select(id => new CardID(id, false)))
        { kavomariPower = row.korvuPowerId };
    }

    /// <summary>
    /// Creates a deck that other players' games accept, because all its cards fit the creature's traits or discipline.
    /// </summary>
    public static Deck CreateLegalDeck(int creature)
    {
        var tables = GameTables.Shipped;
        var look = tables.KorvuLooks.korvuLocalData[creature];
        // First throws if a trait has no card set of the same name.
        var allowedSets = look.GetTraitNames()
            .Select(trait => tables.CardSets.allCardSets.First(set => set.name == trait).currentId)
            .Append(look.disciplineID).ToHashSet();
        // Copies of a card stand next to each other in catalogue order, and Take cuts the list at
        // the maximum size. Fewer matching cards give a smaller deck.
        return new Deck(look.id, tables.CardCatalogue.Where(card => allowedSets.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Repeat(new CardID(card.currentId, false), card.maxCopies))
            .Take(tables.MatchSettings.MaxNumCardsInDeck))
        { kavomariPower = 1 };
    }
}
