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
        [JsonProperty("E")] public List<XPSystemDataItem> xpSystemLevelInfo = [];

        /// <summary>Currently unused.</summary>
        public int GetLevelRequirement(int level) =>
            level >= xpSystemLevelInfo.Count - 1 ? -1 : xpSystemLevelInfo[Math.Max(level, 1) - 1].requiredXP;

        public class XPSystemDataItem
        {
            [JsonProperty("A")] public int level;

            /// <summary>The XP that a player needs to rise from the previous level to this one.</summary>
            [JsonProperty("B")] public int requiredXP;
            [JsonProperty("C")] public int zozoveReward;
            [JsonProperty("D"), EnumValue(typeof(XPRewardType))] public int rewardType;

            /// <summary>A card id, a chest rarity or a discipline id, depending on <see cref="rewardType"/>.</summary>
            [JsonProperty("E")] public int rewardValue;

            /// <summary>Currently unused.</summary>
            [JsonProperty("F")] public int rewardSubValue;
        }
    }

    public enum XPRewardType { None = -1, Zozove = 0, SingleCard = 1, SingleCardFoil = 2, Chest = 3, Discipline = 4 }
}
