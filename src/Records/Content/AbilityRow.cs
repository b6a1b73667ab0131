using Korvu.Records.Backend;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>An ability of a card or a power, as designers write it in the tables.</summary>
public class AbilityRow
{
    public TriggerTypes trigger;
    public EffectTarget target;
    public AbilityEffect effect;
    public Dictionary<GameEnums.AbilityKeywords, int> values = [];

    public PlayfabDataClasses.AbilityPlayfabData ToAbilityData() => new()
    {
        triggerID = (int)trigger,
        targetID = (int)target,
        effectID = (int)effect,
        abilityData = new() { data = AllAbilityPowerValues.GetPlayFabAbilityData(values) },
    };
}
