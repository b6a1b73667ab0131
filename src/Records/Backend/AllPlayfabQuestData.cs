using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused, except for the nested class <see cref="PlayfabQuestData"/>.</summary>
    public class AllPlayfabQuestData
    {
        [JsonProperty("A")] public Dictionary<int, Dictionary<int, List<PlayfabQuestData>>> allPlayfabQuestData = [];

        /// <summary>A quest that the server can give to players.</summary>
        public class PlayfabQuestData
        {
            [JsonProperty("A")] public int questID;
            [JsonProperty("B"), EnumValue(typeof(QuestTypes))] public int questType;
            [JsonProperty("C"), EnumValue(typeof(GameEnums.QuestTrackedStat))] public int trackedStat;
            [JsonProperty("D")] public int requiredAmount;
            [JsonProperty("E")] public RewardData questReward = new();

            /// <summary>The id of the quest that has to be claimed first, or 0.</summary>
            [JsonProperty("F")] public int prerequisite;
        }
    }
}
