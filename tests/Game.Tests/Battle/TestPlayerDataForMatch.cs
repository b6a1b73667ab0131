/*
 * Gives the match its player data without a backend: decks from the shipped tables, and quest
 * progress, results and cheat reports held in memory. The deck properties can be replaced by a
 * test. CreateLegalDeck also serves simulated matches, which need a deck but no instance of this
 * class.
 */
using Korvu.Game.Battle.Match;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.Battle;

[TestService]
public sealed class TestPlayerDataForMatch : IPlayerDataForMatch, IServiceStandard
{
    readonly Dictionary<GameEnums.QuestTrackedStat, int> questProgress = [];

    public string DisplayName { get; set; } = "Rookie#1";

    public Deck? CurrentPlayerDeck { get; set; } = CreateLegalDeck(korvuIndex: 0);

    public Deck? aiDeck { get; set; } = GetMasterDeck(masterIndex: 1);

    public List<EndMatchRequestData> ReportedResults { get; } = [];

    public int CheatReportCount { get; private set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public int GetQuestProgress(GameEnums.QuestTrackedStat trackedValue) =>
        questProgress.GetValueOrDefault(trackedValue);

    /// <summary>
    /// Reads through GetQuestProgress, so the first update of a statistic starts from 0.
    /// </summary>
    public void UpdateQuestData(GameEnums.QuestTrackedStat trackedValue, int amount) =>
        questProgress[trackedValue] = GetQuestProgress(trackedValue) + amount;

    public void FlagBehaviour() => CheatReportCount++;

    public Task<bool?> EndMatchResults(EndMatchRequestData request)
    {
        // Stored before the answer is returned, so the result can be read as soon as the call is
        // over.
        ReportedResults.Add(request);
        return Task.FromResult<bool?>(true);
    }

    public static Deck GetMasterDeck(int masterIndex)
    {
        var tables = GameTables.Shipped;
        // masterIndex selects the deck and power here and the Korvu below, so both tables need a
        // row at that position.
        var masterData = tables.Masters.allLocalMasterData[masterIndex];
        var korvuId = tables.KorvuLooks.korvuLocalData[masterIndex].id;
        return new Deck(korvuId, masterData.deckCardIds.Select(id => new CardID(id, _isGold: false)))
        { kavomariPower = masterData.korvuPowerId };
    }

    /// <summary>A deck is legal if all its cards fit the traits or the discipline of its Korvu.</summary>
    public static Deck CreateLegalDeck(int korvuIndex)
    {
        var tables = GameTables.Shipped;
        var look = tables.KorvuLooks.korvuLocalData[korvuIndex];
        // The result holds one set id for each trait plus the discipline. A HashSet merges ids
        // that occur twice.
        var allowedSets = look.GetTraitNames()
            .Select(trait => tables.CardSets.allCardSets.First(set => set.name == trait).currentId)
            .Append(look.disciplineID).ToHashSet();
        // Fills the deck from the front of the table: if the first two fitting cards had maxCopies
        // 2, they would take the first four places.
        return new Deck(look.id, tables.CardRules.Where(card => allowedSets.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Repeat(new CardID(card.currentId, _isGold: false), card.maxCopies))
            .Take(tables.MatchSettings.MaxNumCardsInDeck))
        { kavomariPower = 1 };
    }
}
