using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The game's report to the server about what the player has done for his quests.</summary>
    public class UpdatedQuestData
    {
        /// <summary>The progress of each statistic since the last report.</summary>
        [JsonProperty("A")] public Dictionary<int, int> updatedStatData = [];

        /// <summary>Identifies the report. If the game sends it twice, the server counts it only once.</summary>
        [JsonProperty("B")] public string reportID = "";

        /// <summary>Sets the statistics that active quests count to 0. The report ignores all others.</summary>
        public void SetNewStatData(AllTrackedQuestData activeQuests) =>
            updatedStatData = activeQuests.allQuests.Values
                .SelectMany(quests => quests.allActiveQuests.Keys)
                .Distinct()
                .ToDictionary(stat => stat, _ => 0);

        public void IncreaseStat(int trackedStat, int amount)
        {
            if (updatedStatData.ContainsKey(trackedStat))
                updatedStatData[trackedStat] += amount;
        }

        /// <summary>The progress of a statistic, or -1 if the report does not contain it.</summary>
        public int GetStat(int trackedStat) => updatedStatData.GetValueOrDefault(trackedStat, -1);
    }
}
