/*
 * Describes one card: its ids, its copy limit, and lists of costs, keywords, stats and abilities.
 * Enum values are stored as plain integers, and the EnumValue attribute names the enum that each
 * belongs to. The lists start empty, so a list that is absent from the JSON is empty rather than
 * null.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabCardData
    {
        [JsonProperty("A")] public int currentId;
        [JsonProperty("B"), EnumValue(typeof(GameEnums.CardTypesEnum))] public int cardTypeId;
        [JsonProperty("C")] public int cardSetID;
        [JsonProperty("D"), EnumValue(typeof(GameEnums.CardRarityEnum))] public int cardRarityID;
        [JsonProperty("E")] public int maxCopies;
        [JsonProperty("F")] public List<ResourceCost> costs = [];
        [JsonProperty("G")] public List<int> keywords = [];
        [JsonProperty("H")] public List<Stat> stats = [];
        [JsonProperty("I")] public List<AbilityPlayfabData> abilityData = [];

        /// <summary>Whether players receive the card together with its discipline.</summary>
        [JsonProperty("J")] public bool baseDisciplineCard;

        public class ResourceCost
        {
            /// <summary>
            /// The JSON name is "I" here, while Stat uses "A" for its own statId. Existing data
            /// depends on it: under another name, the value would stay 0.
            /// </summary>
            [JsonProperty("I"), EnumValue(typeof(GameEnums.PlayerStatsEnum))] public int statId;
            [JsonProperty("B")] public int value;
        }

        public class Stat
        {
            [JsonProperty("A"), EnumValue(typeof(GameEnums.CardStatsEnum))] public int statId;
            [JsonProperty("B")] public int originalValue;
            [JsonProperty("C")] public int minValue;
            [JsonProperty("D")] public int maxValue;

            /// <summary>If true, modifiers cannot lower the stat below 0.</summary>
            [JsonProperty("E")] public bool baseZero;
        }
    }
}
