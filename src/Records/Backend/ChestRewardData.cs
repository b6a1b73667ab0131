/*
 * Describes a type of chest: how long or how much Zozove it takes to open, the possible amounts of
 * Zozove inside, and the pools from which its cards come.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A type of chest, which contains cards and coins (Zozove).</summary>
    public class ChestRewardData
    {
        [JsonProperty("A"), EnumValue(typeof(GameEnums.ChestRarityEnum))] public int chestType;
        [JsonProperty("B")] public int secondsToOpen;
        [JsonProperty("C")] public int ZozoveToOpen;
        /// <summary>
        /// Each entry pairs one possible amount with its chance.
        /// </summary>
        [JsonProperty("D")] public List<ChestZozoveRewardTableChance> zozoveRewardChances = [];
        [JsonProperty("E")] public List<CardPool> allCardPools = [];

        public class ChestZozoveRewardTableChance
        {
            [JsonProperty("A")] public int chance;
            [JsonProperty("B")] public int amount;
        }
    }
}
