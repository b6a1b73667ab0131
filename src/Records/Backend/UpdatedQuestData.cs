using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Quest progress since the last report.</summary>
    public class UpdatedQuestData
    {
        [JsonProperty("A")] public Dictionary<int, int> updatedStatData = [];

        /// <summary>
        /// Tells this report from the one before, so that one whose answer was lost can be sent again.
        /// </summary>
        [JsonProperty("B")] public string reportID = "";

        /// <summary>
        /// Starts again at 0 for every statistic that an active quest counts; others are not counted.
        /// </summary>
        public void SetNewStatData(AllTrackedQuestData activeQuests) =>
            updatedStatData = activeQuests.allQuests.Values
                .SelectMany(period => period.allActiveQuests.Keys)
                .Distinct()
                .ToDictionary(stat => stat, _ => 0);

        public void IncreaseStat(int trackedStat, int amount)
        {
            if (updatedStatData.ContainsKey(trackedStat))
                updatedStatData[trackedStat] += amount;
        }

        /// <summary>The progress, or -1 for a statistic that is not counted.</summary>
        public int GetStat(int trackedStat) => updatedStatData.GetValueOrDefault(trackedStat, -1);
    }
}
