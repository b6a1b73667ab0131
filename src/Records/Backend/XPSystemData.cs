using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>How players gain experience (XP), and what they get for each level.</summary>
    public class XPSystemData
    {
        [JsonProperty("A")] public int xpPerMin;
        [JsonProperty("B")] public float aiMultiplier;
        [JsonProperty("C")] public float unrankedMultiplier;
        [JsonProperty("D")] public float rankedMultiplier;

        /// <summary>One row for each level, beginning with level 1.</summary>
        [JsonProperty("E")] public List<XPSystemDataItem> xpSystemLevelInfo = [];

        /// <summary>
        /// Returns the <see cref="XPSystemDataItem.requiredXP"/> of a level, or -1 for the last two levels and above.
        /// </summary>
        public int GetLevelRequirement(int level) =>
            level >= xpSystemLevelInfo.Count - 1 ? -1 : xpSystemLevelInfo[Math.Max(level, 1) - 1].requiredXP;

        public class XPSystemDataItem
        {
            [JsonProperty("A")] public int level;

            /// <summary>The experience that it takes to reach this level from the previous one.</summary>
            [JsonProperty("B")] public int requiredXP;
            [JsonProperty("C")] public int zozoveReward;
            [JsonProperty("D"), NamedBy(typeof(XPRewardType))] public int rewardType;

            /// <summary>A card id, a chest rarity or a discipline, depending on <see cref="rewardType"/>.</summary>
            [JsonProperty("E")] public int rewardValue;
            [JsonProperty("F")] public int rewardSubValue;
        }
    }

    public enum XPRewardType { None = -1, Zozove = 0, SingleCard = 1, SingleCardFoil = 2, Chest = 3, Discipline = 4 }
}
