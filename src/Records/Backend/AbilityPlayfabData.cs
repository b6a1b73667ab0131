/*
 * Describes one ability by its trigger, target and effect, stored as enum numbers, with the values
 * for the effect in a nested AbilityData.
 */
using Newtonsoft.Json;
using Varnkit;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class AbilityPlayfabData
    {
        /// <summary>
        /// Starts at -1, so JSON without "A" is distinguishable from trigger 0.
        /// </summary>
        [JsonProperty("A"), EnumValue(typeof(TriggerTypes))] public int triggerID = -1;
        [JsonProperty("B"), EnumValue(typeof(EffectTarget))] public int targetID;
        [JsonProperty("C"), EnumValue(typeof(AbilityEffect))] public int effectID;
        [JsonProperty("D")] public AbilityData abilityData = new();
    }

    /// <summary>Currently unused.</summary>
    public enum AbilityBaseType { power = 0, card = 1 }
}
