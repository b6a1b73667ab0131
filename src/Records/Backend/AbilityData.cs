/*
 * Holds the values of an ability's effect as a list of entries, each with a keyword id and a
 * number. The copy constructor gives an ability its own entries.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The values of an ability's effect.</summary>
    public class AbilityData
    {
        [JsonProperty("A")] public List<AbilityStatData> data = [];

        public AbilityData() { }

        /// <summary>
        /// Builds a new entry for each old one, so later changes to either ability's entries do not
        /// reach the other.
        /// </summary>
        public AbilityData(AbilityData newData) =>
            data = newData.data.ConvertAll(entry => new AbilityStatData { id = entry.id, value = entry.value });

        public class AbilityStatData
        {
            [JsonProperty("A"), EnumValue(typeof(GameEnums.AbilityKeywords))] public int id;
            [JsonProperty("B")] public int value;
        }
    }
}
