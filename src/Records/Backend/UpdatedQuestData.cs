using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A report of the player's quest progress to the server.</summary>
    public class UpdatedQuestData
    {
        /// <summary>
        /// The progress since the previous report. The keys are values of <see cref="GameEnums.QuestTrackedStat"/>.
        /// </summary>
        [JsonProperty("A")] public Dictionary<int, int> updatedStatData = [];

        /// <summary>If a report arrives twice, the server recognises it by this id.</summary>
        [JsonProperty("B")] public string reportID = "";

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

        /// <summary>Returns -1 for a statistic that the report does not contain.</summary>
        public int GetStat(int trackedStat) => updatedStatData.GetValueOrDefault(trackedStat, -1);
    }
}
