namespace Korvu.Server.Players;

/// <summary>One-time events of an account, and positions to continue from.</summary>
public sealed class Milestones
{
    public bool TutorialChestGranted { get; set; }

    /// <summary>Completed quests that unlock other quests.</summary>
    public HashSet<int> QuestsOthersWaitFor { get; set; } = [];

    /// <summary>The last progress report for quests. The game repeats it if the answer was lost.</summary>
    public string LastQuestReport { get; set; } = "";

    /// <summary>The start of a match. This match and all earlier ones have been counted.</summary>
    public long LastMatch { get; set; }

    /// <summary>
    /// The starts of later matches that have been counted, although an earlier one has no result yet.
    /// </summary>
    public HashSet<long> MatchesAhead { get; set; } = [];

    public bool HasCounted(long match) => match <= LastMatch || MatchesAhead.Contains(match);

    /// <summary>Whether a match has ended while the player was away and he has not been told yet.</summary>
    public bool MissedAnEnd { get; set; }
}
