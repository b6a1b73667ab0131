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

    /// <summary>The gap is an earlier match without a verdict.</summary>
    [JsonProperty("MatchesAhead")]
    public HashSet<long> StartsOfCountedMatchesAfterGap { get; set; } = [];

    public bool IsMatchCounted(long matchStart) =>
        matchStart <= AllMatchesCountedUntil || StartsOfCountedMatchesAfterGap.Contains(matchStart);

    [JsonProperty("MissedAnEnd")]
    public bool HasUnreportedDefeat { get; set; }
}
