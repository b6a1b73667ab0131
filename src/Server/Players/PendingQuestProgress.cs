using Newtonsoft.Json;
using Stat = Korvu.Records.GameEnums.QuestTrackedStat;

namespace Korvu.Server.Players;

/// <summary>
/// Progress that is not yet added to the player's quests. A modified game could report too much, so the server limits
/// the reported amounts.
/// </summary>
public sealed class PendingQuestProgress
{
    const int MaxAmount = 1_000_000;
    const int MaxActionsInShortestMatch = 12, MaxDamageOrBarksInShortestMatch = 60;

    /// <summary>
    /// In multiples of <see cref="ServerOptions.ShortestMatch"/>. A longer match does not allow more progress, because
    /// it may have been left open overnight.
    /// </summary>
    const double MaxRelativeMatchLength = 30;

    /// <summary>All disciplines share one limit, which is stored under this stat.</summary>
    const Stat WinAsAnyDiscipline = Stat.WinasRaderidaz;

    const Stat DefeatAnyMaster = Stat.DefeatRaderidazDisciplineAI;

    [JsonProperty("Said")]
    public Dictionary<Stat, int> ReportedAmounts { get; set; } = [];

    [JsonProperty("Seen")]
    public Dictionary<Stat, int> AllowedAmounts { get; set; } = [];

    public void AddReported(Stat stat, int amount) => Add(ReportedAmounts, stat, amount);

    public void AllowGameToReport(Stat stat, int amount = 1) => Add(AllowedAmounts, GetSharedLimitKey(stat), amount);

    /// <param name="relativeMatchLength">The match's length divided by
    /// <see cref="ServerOptions.ShortestMatch"/>.</param>
    public void AllowReportsForMatch(
        IEnumerable<Stat> activeQuestStats, GameModeType mode, bool won, double relativeMatchLength)
    {
        relativeMatchLength = Math.Min(relativeMatchLength, MaxRelativeMatchLength);
        foreach (var stat in activeQuestStats.Select(GetSharedLimitKey).Distinct())
            AllowGameToReport(stat, stat switch
            {
                Stat.GamesPlayed => 1,
                Stat.GamesWon or Stat.WinWithLessThan5Health or WinAsAnyDiscipline => won ? 1 : 0,
                DefeatAnyMaster => won && mode == GameModeType.Practice ? 1 : 0,
                Stat.ChallengeFriends => mode == GameModeType.Private ? 1 : 0,
                Stat.OpenCardPacks or Stat.CardsBuilt or Stat.CardsDismantled or Stat.ChestsOpened
                    or Stat.CollectNewKavomari => 0,
                Stat.DamageDealt or Stat.DamageToEnemyHeroes or Stat.BarksSpent =>
                    (int)(MaxDamageOrBarksInShortestMatch * relativeMatchLength),
                _ => (int)(MaxActionsInShortestMatch * relativeMatchLength),
            });
    }

    public int Take(Stat stat)
    {
        var amount = ReportedAmounts.GetValueOrDefault(stat);
        // Only the game knows how often the player has patted a Korvu.
        if (stat != Stat.KavomariPats)
        {
            var reportLimit = AllowedAmounts.GetValueOrDefault(GetSharedLimitKey(stat));
            amount = Math.Min(amount, reportLimit);
        }
        AddReported(stat, -amount);
        Add(AllowedAmounts, GetSharedLimitKey(stat), -amount);
        return amount;
    }

    public void DiscardUnlessNeeded(Stat stat, IEnumerable<Stat> activeQuestStats)
    {
        if (!activeQuestStats.Contains(stat))
            ReportedAmounts.Remove(stat);
        if (!activeQuestStats.Select(GetSharedLimitKey).Contains(GetSharedLimitKey(stat)))
            AllowedAmounts.Remove(GetSharedLimitKey(stat));
    }

    static void Add(Dictionary<Stat, int> amounts, Stat stat, int amount)
    {
        var sum = Math.Clamp(amounts.GetValueOrDefault(stat) + Math.Min(amount, MaxAmount), 0, MaxAmount);
        if (sum > 0)
            amounts[stat] = sum;
        else
            amounts.Remove(stat);
    }

    /// <summary>
    /// All disciplines share one limit, and so do all masters, because the server does not know which of them has won
    /// or lost.
    /// </summary>
    static Stat GetSharedLimitKey(Stat stat) => stat switch
    {
        >= Stat.WinasRaderidaz and <= Stat.WinasWoofChun => WinAsAnyDiscipline,
        >= Stat.DefeatRaderidazDisciplineAI and <= Stat.DefeatDojoMasterAI => DefeatAnyMaster,
        _ => stat,
    };
}
