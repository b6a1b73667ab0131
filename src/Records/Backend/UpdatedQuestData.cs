using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The quest progress since the last report.</summary>
    public class UpdatedQuestData
    {
        [JsonProperty("A")] public Dictionary<int, int> updatedStatData = [];

        /// <summary>
        /// Identifies the report. If the answer is lost, the game sends it again, and the server does not count it
        /// twice.
        /// </summary>
        [JsonProperty("B")] public string reportID = "";

        /// <summary>Sets the statistics of all active quests to 0. Others are not counted.</summary>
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

        /// <summary>The progress of a statistic, or -1 if it is not counted.</summary>
        public int GetStat(int trackedStat) => updatedStatData.GetValueOrDefault(trackedStat, -1);
    }
}
