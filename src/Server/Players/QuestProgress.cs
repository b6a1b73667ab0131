using Stat = Korvu.Records.GameEnums.QuestTrackedStat;

namespace Korvu.Server.Players;

/// <summary>
/// Progress that has not been added to the player's quests yet. The game reports it, and the server accepts as much as
/// it has seen itself or as a match of that length can bring. A report may arrive before the server has seen the event.
/// </summary>
public sealed class QuestProgress
{
    const int MaxAmount = 1_000_000;

    // The most progress that a match of the shortest possible length can bring, for most statistics and for those that
    // count damage or Barks.
    const int MaxActions = 12, MaxPoints = 60;

    // A match that was left open overnight must not count in full.
    const double LongestMatch = 30;

    public Dictionary<Stat, int> Said { get; set; } = [];

    public Dictionary<Stat, int> Seen { get; set; } = [];

    public void AddReported(Stat stat, int amount) => Add(Said, stat, amount);

    public void AddSeen(Stat stat, int amount = 1) => Add(Seen, GetGroup(stat), amount);

    /// <summary>
    /// Adds the progress that a match can have brought. Its length is a multiple of the shortest possible match.
    /// </summary>
    public void AddMatch(IEnumerable<Stat> wanted, GameModeType mode, bool won, double length)
    {
        foreach (var stat in wanted.Select(GetGroup).Distinct())
            AddSeen(stat, stat switch
            {
                Stat.GamesPlayed => 1,
                Stat.GamesWon or Stat.WinWithLessThan5Health or Stat.WinasRaderidaz => won ? 1 : 0,
                Stat.DefeatRaderidazDisciplineAI => won && mode == GameModeType.Practice ? 1 : 0,
                Stat.ChallengeFriends => mode == GameModeType.Private ? 1 : 0,
                Stat.OpenCardPacks or Stat.CardsBuilt or Stat.CardsDismantled or Stat.ChestsOpened
                    or Stat.CollectNewKavomari => 0,
                Stat.DamageDealt or Stat.DamageToEnemyHeroes or Stat.BarksSpent =>
                    (int)(MaxPoints * Math.Min(length, LongestMatch)),
                _ => (int)(MaxActions * Math.Min(length, LongestMatch)),
            });
    }

    /// <summary>Returns the progress that was both reported and seen, and removes it.</summary>
    public int Take(Stat stat)
    {
        var amount = Said.GetValueOrDefault(stat);
        // Only the game knows how often the player pats a creature.
        if (stat != Stat.KavomariPats)
            amount = Math.Min(amount, Seen.GetValueOrDefault(GetGroup(stat)));
        AddReported(stat, -amount);
        AddSeen(stat, -amount);
        return amount;
    }

    /// <summary>Discards earlier progress when a new quest begins.</summary>
    public void Discard(Stat stat)
    {
        Said.Remove(stat);
        Seen.Remove(GetGroup(stat));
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
    /// A match is won with one discipline and against one master, so the first statistic of each group stands for all
    /// of them.
    /// </summary>
    static Stat GetGroup(Stat stat) => stat switch
    {
        >= Stat.WinasRaderidaz and <= Stat.WinasWoofChun => Stat.WinasRaderidaz,
        >= Stat.DefeatRaderidazDisciplineAI and <= Stat.DefeatDojoMasterAI => Stat.DefeatRaderidazDisciplineAI,
        _ => stat,
    };
}
