/*
 * Describes a Korvu power by id, group, cost and rarity, with the abilities that it triggers.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>An action that a Korvu can perform in a match.</summary>
    public class KorvuPowerPlayfabData
    {
        [JsonProperty("A"), EnumValue(typeof(GameEnums.KorvPower))] public int korvuPowerID;
        [JsonProperty("B")] public int powerGroupID;

        [JsonProperty("C")] public int korvuPowerCost;
        [JsonProperty("D"), EnumValue(typeof(GameEnums.CardRarityEnum))] public int powerRarity;
        /// <summary>
        /// Null unless set, unlike the lists that start empty, so check before looping.
        /// </summary>
        [JsonProperty("E")] public List<AbilityPlayfabData>? abilities;
    }
}
