namespace Korvu.Server.Players;

/// <summary>One-time events of an account, and positions to continue from.</summary>
public sealed class Milestones
{
    public bool TutorialChestGranted { get; set; }

    /// <summary>Completed quests that unlock other quests.</summary>
    public HashSet<int> QuestsOthersWaitFor { get; set; } = [];

    /// <summary>The last progress report for quests. The game repeats it if the answer was lost.</summary>
    public string LastQuestReport { get; set; } = "";

    /// <summary>When the last match between players began that is counted, with all before it.</summary>
    public long LastMatch { get; set; }

    /// <summary>Later ones that are counted, while one before them is still open.</summary>
    public HashSet<long> MatchesAhead { get; set; } = [];

    public bool HasCounted(long match) => match <= LastMatch || MatchesAhead.Contains(match);

    /// <summary>A match ended while the player was away, and he has not been told.</summary>
    public bool MissedAnEnd { get; set; }
}
