using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class XPSystemData
    {
        [JsonProperty("A")] public int xpPerMin;
        [JsonProperty("B")] public float aiMultiplier;
        [JsonProperty("C")] public float unrankedMultiplier;
        [JsonProperty("D")] public float rankedMultiplier;

        /// <summary>One row for each level, beginning with level 1.</summary>
        [JsonProperty("E")] public List<XPSystemDataItem> xpSystemLevelInfo = [];

        /// <summary>
        /// The experience that is needed to complete a level. -1 for the last two, which cannot be completed.
        /// </summary>
        public int GetLevelRequirement(int level) =>
            level >= xpSystemLevelInfo.Count - 1 ? -1 : xpSystemLevelInfo[Math.Max(level, 1) - 1].requiredXP;

        public class XPSystemDataItem
        {
            [JsonProperty("A")] public int level;
            [JsonProperty("B")] public int requiredXP;
            [JsonProperty("C")] public int zozoveReward;
            [JsonProperty("D"), NamedBy(typeof(XPRewardType))] public int rewardType;

            /// <summary>A card id, a chest rarity or a discipline, depending on the type.</summary>
            [JsonProperty("E")] public int rewardValue;
            [JsonProperty("F")] public int rewardSubValue;
        }
    }

    public enum XPRewardType { None = -1, Zozove = 0, SingleCard = 1, SingleCardFoil = 2, Chest = 3, Discipline = 4 }
}
