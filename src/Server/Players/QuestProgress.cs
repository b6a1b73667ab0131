using Stat = Korvu.Records.GameEnums.QuestTrackedStat;

namespace Korvu.Server.Players;

/// <summary>
/// Progress that is not yet added to the player's quests, such as played cards. The game reports it, but could report
/// too much. So the server counts as well, and only what is in both counts reaches the quests.
/// </summary>
public sealed class QuestProgress
{
    const int MaxAmount = 1_000_000;

    // The most progress that the shortest match (ServerOptions.ShortestMatch) can bring: in actions, such as played
    // cards, and in points, such as damage. Longer matches can bring proportionally more.
    const int MaxActions = 12, MaxPoints = 60;

    // In multiples of the shortest match. A match that was left open overnight does not count in full.
    const double MaxRelativeLength = 30;

    // The names of these two properties are stored and cannot change.
    /// <summary>The amounts that the game has reported.</summary>
    public Dictionary<Stat, int> Said { get; set; } = [];

    /// <summary>The amounts that the server accepts. Similar statistics share an amount.</summary>
    public Dictionary<Stat, int> Seen { get; set; } = [];

    public void AddReported(Stat stat, int amount) => Add(Said, stat, amount);

    public void AddAccepted(Stat stat, int amount = 1) => Add(Seen, GetGroup(stat), amount);

    /// <summary>Accepts as much progress as a match of this length can bring.</summary>
    /// <param name="relativeLength">A multiple of <see cref="ServerOptions.ShortestMatch"/>.</param>
    public void AddAcceptedFromMatch(IEnumerable<Stat> questStats, GameModeType mode, bool won, double relativeLength)
    {
        relativeLength = Math.Min(relativeLength, MaxRelativeLength);
        foreach (var stat in questStats.Select(GetGroup).Distinct())
            AddAccepted(stat, stat switch
            {
                Stat.GamesPlayed => 1,
                Stat.GamesWon or Stat.WinWithLessThan5Health or Stat.WinasRaderidaz => won ? 1 : 0,
                Stat.DefeatRaderidazDisciplineAI => won && mode == GameModeType.Practice ? 1 : 0,
                Stat.ChallengeFriends => mode == GameModeType.Private ? 1 : 0,
                Stat.OpenCardPacks or Stat.CardsBuilt or Stat.CardsDismantled or Stat.ChestsOpened
                    or Stat.CollectNewKavomari => 0,
                Stat.DamageDealt or Stat.DamageToEnemyHeroes or Stat.BarksSpent => (int)(MaxPoints * relativeLength),
                _ => (int)(MaxActions * relativeLength),
            });
    }

    /// <summary>Returns the progress that is both reported and accepted, and removes it from both counts.</summary>
    public int Take(Stat stat)
    {
        var amount = Said.GetValueOrDefault(stat);
        // Only the game knows how often the player pats a creature.
        if (stat != Stat.KavomariPats)
            amount = Math.Min(amount, Seen.GetValueOrDefault(GetGroup(stat)));
        AddReported(stat, -amount);
        AddAccepted(stat, -amount);
        return amount;
    }

    /// <summary>
    /// Called when a new quest begins, because earlier progress does not count for it. Progress that another quest still
    /// needs stays.
    /// </summary>
    public void Discard(Stat stat, IEnumerable<Stat> countedStats)
    {
        if (!countedStats.Contains(stat))
            Said.Remove(stat);
        if (!countedStats.Select(GetGroup).Contains(GetGroup(stat)))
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
    /// The server does not know with which discipline a player has won, or against which master. So the wins with all
    /// disciplines share one amount, and those against all masters another.
    /// </summary>
    static Stat GetGroup(Stat stat) => stat switch
    {
        >= Stat.WinasRaderidaz and <= Stat.WinasWoofChun => Stat.WinasRaderidaz,
        >= Stat.DefeatRaderidazDisciplineAI and <= Stat.DefeatDojoMasterAI => Stat.DefeatRaderidazDisciplineAI,
        _ => stat,
    };
}
