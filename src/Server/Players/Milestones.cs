using Newtonsoft.Json;

namespace Korvu.Server.Players;

/// <summary>What the server has already granted and counted for a player.</summary>
public sealed class Milestones
{
    public bool TutorialChestGranted { get; set; }

    [JsonProperty("QuestsOthersWaitFor")]
    public HashSet<int> ClaimedPrerequisites { get; set; } = [];

    /// <summary>The id of the last report about quests. The game repeats a report if the answer was lost.</summary>
    public string LastQuestReport { get; set; } = "";

    [JsonProperty("LastMatch")]
    public long AllMatchesCountedUntil { get; set; }

    /// <summary>A match is undecided as long as it has no verdict.</summary>
    [JsonProperty("MatchesAhead")]
    public HashSet<long> StartsOfCountedMatchesAfterUndecidedOne { get; set; } = [];

    public bool IsMatchCounted(long matchStart) =>
        matchStart <= AllMatchesCountedUntil || StartsOfCountedMatchesAfterUndecidedOne.Contains(matchStart);

    [JsonProperty("MissedAnEnd")]
    public bool HasDefeatToAnnounce { get; set; }
}
