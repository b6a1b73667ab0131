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
            /// <summary>How many times the quests have been replaced.</summary>
            [JsonProperty("A")] public int iteration;

            /// <summary>When the next quests will replace the current ones.</summary>
            [JsonProperty("B")] public DateTime refreshTime;

            /// <summary>The keys are the statistics that the quests track.</summary>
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
