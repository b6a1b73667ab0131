namespace Korvu.Server.Players;

/// <summary>What the server has already granted and counted, so that it does nothing twice.</summary>
public sealed class Milestones
{
    public bool TutorialChestGranted { get; set; }

    /// <summary>The ids of completed quests that unlock other quests.</summary>
    public HashSet<int> QuestsOthersWaitFor { get; set; } = [];

    /// <summary>The id of the last report about quests. The game repeats a report if the answer was lost.</summary>
    public string LastQuestReport { get; set; } = "";

    /// <summary>
    /// The start of a match between players, in Unix milliseconds. It and all earlier ones are already counted.
    /// </summary>
    public long LastMatch { get; set; }

    /// <summary>
    /// The starts of later matches that are already counted, although an earlier match has no result yet.
    /// </summary>
    public HashSet<long> MatchesAhead { get; set; } = [];

    public bool HasCounted(long matchStart) => matchStart <= LastMatch || MatchesAhead.Contains(matchStart);

    /// <summary>Whether the player has lost a match while he was away, and does not know it yet.</summary>
    public bool MissedAnEnd { get; set; }
}
