using Newtonsoft.Json;

namespace Korvu.Server.Players;

/// <summary>What the server has already granted and counted for a player.</summary>
public sealed class Milestones
{
    public bool TutorialChestGranted { get; set; }

    /// <summary>The ids of completed quests that unlock other quests.</summary>
    [JsonProperty("QuestsOthersWaitFor")]
    public HashSet<int> ClaimedPrerequisites { get; set; } = [];

    /// <summary>The id of the last report about quests. The game repeats a report if the answer was lost.</summary>
    public string LastQuestReport { get; set; } = "";

    /// <summary>
    /// All online matches that started until this time are counted in the player's rank, statistics and experience.
    /// The time is in Unix milliseconds.
    /// </summary>
    [JsonProperty("LastMatch")]
    public long AllMatchesCountedUntil { get; set; }

    /// <summary>The start times of the counted matches after <see cref="AllMatchesCountedUntil"/>.</summary>
    [JsonProperty("MatchesAhead")]
    public HashSet<long> StartsOfCountedMatchesAfterGap { get; set; } = [];

    public bool IsMatchCounted(long matchStart) =>
        matchStart <= AllMatchesCountedUntil || StartsOfCountedMatchesAfterGap.Contains(matchStart);

    /// <summary>Whether the player lost a match while away and has not been told yet.</summary>
    [JsonProperty("MissedAnEnd")]
    public bool HasUnreportedDefeat { get; set; }
}
