using Newtonsoft.Json;

namespace Korvu.Server.Players;

/// <summary>What the server has already granted and counted for a player.</summary>
public sealed class ServerNotes
{
    public bool TutorialChestGranted { get; set; }

    [JsonProperty("QuestsOthersWaitFor")]
    public HashSet<int> ClaimedQuestsThatUnlockOthers { get; set; } = [];

    /// <summary>The id of the last report about quests. The game repeats a report if the answer was lost.</summary>
    public string LastQuestReport { get; set; } = "";

    [JsonProperty("LastMatch")]
    public long AllMatchesCountedUntil { get; set; }

    /// <summary>The start times of the counted matches after <see cref="AllMatchesCountedUntil"/>.</summary>
    [JsonProperty("MatchesAhead")]
    public HashSet<long> CountedMatchStarts { get; set; } = [];

    public bool IsMatchCounted(long matchStart) =>
        matchStart <= AllMatchesCountedUntil || CountedMatchStarts.Contains(matchStart);

    [JsonProperty("MissedAnEnd")]
    public bool HasDefeatToAnnounce { get; set; }
}
