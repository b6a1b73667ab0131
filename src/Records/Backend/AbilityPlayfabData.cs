using Newtonsoft.Json;
using Varnkit;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>One ability of a card or a power: when it fires, whom it reaches, what it does.</summary>
    public class AbilityPlayfabData
    {
        [JsonProperty("A"), NamedBy(typeof(TriggerTypes))] public int triggerID = -1;
        [JsonProperty("B"), NamedBy(typeof(EffectTarget))] public int targetID;
        [JsonProperty("C"), NamedBy(typeof(AbilityEffect))] public int effectID;
        [JsonProperty("D")] public AbilityData abilityData = new();
    }

    /// <summary>What can own an ability.</summary>
    public enum AbilityBaseType { power = 0, card = 1 }
}
