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
    const int MaxActionsInShortestMatch = 12, MaxDamageOrManaInShortestMatch = 60;

    // Without these limits, a match that was left open overnight would allow far too much progress.
    const int MaxActionsInAnyMatch = 360, MaxDamageOrManaInAnyMatch = 1800;

    [JsonProperty("Said")]
    public Dictionary<Stat, int> ReportedAmounts { get; set; } = [];

    [JsonProperty("Seen")]
    public Dictionary<Stat, int> AllowedAmounts { get; set; } = [];

    public void AddReported(Stat stat, int amount) => Add(ReportedAmounts, stat, amount);

    public void AddConfirmed(Stat stat, int amount = 1) => Add(AllowedAmounts, GetLimitKey(stat), amount);

    /// <param name="relativeMatchLength">The match's length divided by
    /// <see cref="ServerOptions.ShortestMatch"/>.</param>
    public void AllowQuestProgressForMatch(
        IEnumerable<Stat> activeQuestStats, GameModeType mode, bool won, double relativeMatchLength)
    {
        foreach (var stat in activeQuestStats.DistinctBy(GetLimitKey))
            Add(AllowedAmounts, GetLimitKey(stat), stat switch
            {
                Stat.GamesPlayed => 1,
                Stat.GamesWon or Stat.WinWithLessThan5Health or (>= Stat.WinasRaderidaz and <= Stat.WinasWoofChun) =>
                    won ? 1 : 0,
                >= Stat.DefeatRaderidazDisciplineAI and <= Stat.DefeatDojoMasterAI =>
                    won && mode == GameModeType.Practice ? 1 : 0,
                Stat.ChallengeFriends => mode == GameModeType.Private ? 1 : 0,
                Stat.OpenCardPacks or Stat.CardsBuilt or Stat.CardsDismantled or Stat.ChestsOpened
                    or Stat.CollectNewKavomari => 0,
                Stat.DamageDealt or Stat.DamageToEnemyHeroes or Stat.BarksSpent =>
                    (int)Math.Min(MaxDamageOrManaInShortestMatch * relativeMatchLength, MaxDamageOrManaInAnyMatch),
                _ => (int)Math.Min(MaxActionsInShortestMatch * relativeMatchLength, MaxActionsInAnyMatch),
            });
    }

    public int Take(Stat stat)
    {
        var amount = ReportedAmounts.GetValueOrDefault(stat);
        // Only the game knows how often the player has patted a Korvu.
        if (stat != Stat.KavomariPats)
            amount = Math.Min(amount, AllowedAmounts.GetValueOrDefault(GetLimitKey(stat)));
        Add(ReportedAmounts, stat, -amount);
        Add(AllowedAmounts, GetLimitKey(stat), -amount);
        return amount;
    }

    public void Discard(Stat stat, IEnumerable<Stat> stillNeededStats)
    {
        if (!stillNeededStats.Contains(stat))
            ReportedAmounts.Remove(stat);
        if (!stillNeededStats.Select(GetLimitKey).Contains(GetLimitKey(stat)))
            AllowedAmounts.Remove(GetLimitKey(stat));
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
    /// The server knows that the player has won, but not with which discipline or against which master. So all
    /// disciplines share one limit, and all masters share another.
    /// </summary>
    static Stat GetLimitKey(Stat stat) => stat switch
    {
        >= Stat.WinasRaderidaz and <= Stat.WinasWoofChun => Stat.WinasRaderidaz,
        >= Stat.DefeatRaderidazDisciplineAI and <= Stat.DefeatDojoMasterAI => Stat.DefeatRaderidazDisciplineAI,
        _ => stat,
    };
}
