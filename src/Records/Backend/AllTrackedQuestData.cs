using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A player's daily and weekly quests.</summary>
    public class AllTrackedQuestData
    {
        [JsonProperty("A")]
        public Dictionary<QuestTypes, TrackedQuestType> allQuests =
            new() { [QuestTypes.Daily] = new TrackedQuestType(), [QuestTypes.Weekly] = new TrackedQuestType() };

        [JsonProperty("B")] public DateTime lastRerolledDaily;
        [JsonProperty("C")] public DateTime lastRerolledWeekly;

        public void IncreaseStat(int trackedStat, int amount)
        {
            foreach (var period in allQuests.Values)
                if (period.allActiveQuests.TryGetValue(trackedStat, out var quest))
                    quest.currentAmount += amount;
        }

        public class TrackedQuestType
        {
            [JsonProperty("A")] public int iteration;

            /// <summary>When the quests are replaced.</summary>
            [JsonProperty("B")] public DateTime refreshTime;

            /// <summary>The active quests by tracked statistic. So only one quest counts each statistic.</summary>
            [JsonProperty("C")] public Dictionary<int, TrackedQuestData> allActiveQuests = [];
        }

        public class TrackedQuestData
        {
            [JsonProperty("A")] public int currentAmount;
            [JsonProperty("B")] public bool claimed;
            [JsonProperty("C")] public AllPlayfabQuestData.PlayfabQuestData? playfabQuestData;
        }
    }

    public enum QuestTypes { Daily = 0, Weekly = 1 }
}
