using Korvu.Records.Backend;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>An ability as designers write it.</summary>
public class AbilityRow
{
    public TriggerTypes trigger;
    public EffectTarget target;
    public AbilityEffect effect;
    public Dictionary<GameEnums.AbilityKeywords, int> values = [];

    public PlayfabDataClasses.AbilityPlayfabData ToRecord() => new()
    {
        triggerID = (int)trigger,
        targetID = (int)target,
        effectID = (int)effect,
        abilityData = new() { data = AllAbilityPowerValues.GetPlayFabAbilityData(values) },
    };
}
