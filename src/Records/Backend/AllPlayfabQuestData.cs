using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The quests that the server draws from: by period, then by group.</summary>
    public class AllPlayfabQuestData
    {
        [JsonProperty("A")] public Dictionary<int, Dictionary<int, List<PlayfabQuestData>>> allPlayfabQuestData = [];

        public class PlayfabQuestData
        {
            [JsonProperty("A")] public int questID;
            [JsonProperty("B"), NamedBy(typeof(QuestTypes))] public int questType;
            [JsonProperty("C"), NamedBy(typeof(GameEnums.QuestTrackedStat))] public int trackedStat;
            [JsonProperty("D")] public int requiredAmount;
            [JsonProperty("E")] public RewardData questReward = new();

            /// <summary>The quest that must come first, 0 for none.</summary>
            [JsonProperty("F")] public int prerequisite;
        }
    }
}
