using Stat = Korvu.Records.GameEnums.QuestTrackedStat;

namespace Korvu.Server.Players;

/// <summary>
/// What the player has done for his quests and is not counted yet. The game counts, and its word is good for as much as the server
/// has seen, or as a match of that length can bring. What is said before it is seen waits.
/// </summary>
public sealed class Deeds
{
    const int Most = 1_000_000;

    // In the time of the shortest match.
    const int MostDone = 12, MostPoints = 60;

    // Whoever leaves a match open overnight has not played all night.
    const double LongestMatch = 30;

    public Dictionary<Stat, int> Said { get; set; } = [];

    public Dictionary<Stat, int> Seen { get; set; } = [];

    public void Say(Stat stat, int amount) => Add(Said, stat, amount);

    public void See(Stat stat, int amount = 1) => Add(Seen, GroupOf(stat), amount);

    /// <summary>A match is over that took so many times as long as the shortest. It can have brought something for these.</summary>
    public void SeeMatch(IEnumerable<Stat> wanted, GameModeType mode, bool won, double length)
    {
        foreach (var stat in wanted.Select(GroupOf).Distinct())
            See(stat, stat switch
            {
                Stat.GamesPlayed => 1,
                Stat.GamesWon or Stat.WinWithLessThan5Health or Stat.WinasRaderidaz => won ? 1 : 0,
                Stat.DefeatRaderidazDisciplineAI => won && mode == GameModeType.Practice ? 1 : 0,
                Stat.ChallengeFriends => mode == GameModeType.Private ? 1 : 0,
                Stat.OpenCardPacks or Stat.CardsBuilt or Stat.CardsDismantled or Stat.ChestsOpened or Stat.CollectNewKavomari => 0,
                Stat.DamageDealt or Stat.DamageToEnemyHeroes or Stat.BarksSpent => (int)(MostPoints * Math.Min(length, LongestMatch)),
                _ => (int)(MostDone * Math.Min(length, LongestMatch)),
            });
    }

    /// <summary>Takes what has been both said and seen.</summary>
    public int Take(Stat stat)
    {
        var amount = Said.GetValueOrDefault(stat);
        // Only the player sees whom he pats.
        if (stat != Stat.KavomariPats)
            amount = Math.Min(amount, Seen.GetValueOrDefault(GroupOf(stat)));
        Say(stat, -amount);
        See(stat, -amount);
        return amount;
    }

    /// <summary>A quest begins, for which nothing counts that came before.</summary>
    public void Forget(Stat stat)
    {
        Said.Remove(stat);
        Seen.Remove(GroupOf(stat));
    }

    static void Add(Dictionary<Stat, int> amounts, Stat stat, int amount)
    {
        var sum = Math.Clamp(amounts.GetValueOrDefault(stat) + Math.Min(amount, Most), 0, Most);
        if (sum > 0)
            amounts[stat] = sum;
        else
            amounts.Remove(stat);
    }

    /// <summary>A match is won with one discipline, and against one master. The first of each stands for all.</summary>
    static Stat GroupOf(Stat stat) => stat switch
    {
        >= Stat.WinasRaderidaz and <= Stat.WinasWoofChun => Stat.WinasRaderidaz,
        >= Stat.DefeatRaderidazDisciplineAI and <= Stat.DefeatDojoMasterAI => Stat.DefeatRaderidazDisciplineAI,
        _ => stat,
    };
}
