using Korvu.Rules.Match;

namespace Korvu;

/// <summary>
/// An ability of a card or of a hero's power in a match: when it fires, what it targets and what it does.
/// </summary>
public sealed class RuntimeAbility
{
    public TriggerTypes triggerType;
    public Trigger? trigger;
    public AbilityEffect abilityEffectType;
    public Effect? effect;
    public EffectTarget target;

    /// <summary>
    /// The values of the effect, such as the damage. Never change this object, because the card catalogue shares it.
    /// </summary>
    public AbilityData data { get; private set; }

    /// <summary>
    /// The names of the values in <see cref="data"/>, such as Attack. This set makes <see cref="HasKeyword"/> fast.
    /// </summary>
    EnumSet<AbilityKeywords> valueNames;

    public RuntimeAbility() => data = new AbilityData();

    public RuntimeAbility(AbilityPlayfabData playfabData)
    {
        data = playfabData.abilityData;
        foreach (var entry in data.data) valueNames = valueNames.With((AbilityKeywords)entry.id);
        target = (EffectTarget)playfabData.targetID;
        triggerType = (TriggerTypes)playfabData.triggerID;
        trigger = Trigger.GetTrigger(triggerType);
        abilityEffectType = (AbilityEffect)playfabData.effectID;
        effect = Effect.GetEffect(this);
    }

    /// <summary>Creates the ability of the passive Alpha or Beta. The two differ only in the target.</summary>
    public static RuntimeAbility CreateAura(EffectTarget target)
    {
        var aura = new RuntimeAbility
        {
            triggerType = TriggerTypes.WhileActive,
            trigger = Trigger.GetTrigger(TriggerTypes.WhileActive),
            abilityEffectType = AbilityEffect.ChangeStats,
            target = target,
        };
        aura.Add(AbilityKeywords.Attack, 1);
        aura.Add(AbilityKeywords.Life, 1);
        aura.effect = Effect.GetEffect(aura);
        return aura;
    }

    public bool CanTargetRegardlessOfStealth() => target
        is EffectTarget.Card_Enemy_All or EffectTarget.Card_Enemy_Random
        or EffectTarget.Card_Enemy_Random_2 or EffectTarget.Card_Enemy_Random_Split;

    public int? Get(AbilityKeywords keyword)
    {
        if (!HasKeyword(keyword)) return null;
        foreach (var entry in data.data)
            if (entry.id == (int)keyword)
                return entry.value;
        return null;
    }

    public int Get(AbilityKeywords keyword, int fallback) => Get(keyword) ?? fallback;

    public bool HasKeyword(AbilityKeywords keyword) => valueNames.Contains(keyword);

    /// <summary>Returns the change of Life, which is called Durability in abilities for weapons.</summary>
    public int? GetLifeOrDurability()
    {
        foreach (var entry in data.data)
            if ((AbilityKeywords)entry.id is AbilityKeywords.Durability or AbilityKeywords.Life)
                return entry.value;
        return null;
    }

    /// <summary>If the ability already has a value for this keyword, the new value has no effect.</summary>
    public void Add(AbilityKeywords keyword, int value)
    {
        data = new AbilityData(data);
        valueNames = valueNames.With(keyword);
        data.data.Add(new AbilityData.AbilityStatData { id = (int)keyword, value = value });
    }
}
