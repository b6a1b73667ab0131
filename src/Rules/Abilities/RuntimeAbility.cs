using Korvu.Rules.Match;

namespace Korvu;

/// <summary>One ability of a card or a creature power in a match: when it fires, whom it reaches, what it does.</summary>
public sealed class RuntimeAbility
{
    public TriggerTypes triggerType;
    public Trigger? trigger;
    public AbilityEffect abilityEffectType;
    public Effect? effect;
    public EffectTarget target;

    /// <summary>The effect's values. They are the catalogue's until the ability adds one of its own.</summary>
    public AbilityData data { get; private set; }

    /// <summary>The kinds of values that it has. Effects ask for many, and an ability has one or two.</summary>
    EnumSet<AbilityKeywords> named;

    /// <summary>How often it has fired in the operation that it fired in last.</summary>
    internal int answers;
    internal int lastOperation;

    public RuntimeAbility() => data = new AbilityData();

    public RuntimeAbility(AbilityPlayfabData playfabData)
    {
        data = playfabData.abilityData;
        foreach (var entry in data.data) named = named.With((AbilityKeywords)entry.id);
        target = (EffectTarget)playfabData.targetID;
        triggerType = (TriggerTypes)playfabData.triggerID;
        trigger = Trigger.GetTrigger(triggerType);
        abilityEffectType = (AbilityEffect)playfabData.effectID;
        effect = Effect.GetEffect(this);
    }

    /// <summary>The aura of a keyword: +1 Attack and +1 Life.</summary>
    public static RuntimeAbility Aura(EffectTarget target)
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

    /// <summary>Its target may be an enemy card that hides.</summary>
    public bool CanTargetRegardlessOfStealth() => target is EffectTarget.Card_Enemy_All or EffectTarget.Card_Enemy_Random
        or EffectTarget.Card_Enemy_Random_2 or EffectTarget.Card_Enemy_Random_Split;

    /// <summary>The first value of that kind, or none.</summary>
    public int? Get(AbilityKeywords keyword)
    {
        if (!Names(keyword)) return null;
        foreach (var entry in data.data)
            if (entry.id == (int)keyword)
                return entry.value;
        return null;
    }

    public int Get(AbilityKeywords keyword, int fallback) => Get(keyword) ?? fallback;

    public bool Names(AbilityKeywords keyword) => named.Contains(keyword);

    /// <summary>What the ability changes a card's Life by; on a weapon that is its durability.</summary>
    public int? GetLifeOfCard()
    {
        foreach (var entry in data.data)
            if ((AbilityKeywords)entry.id is AbilityKeywords.Durability or AbilityKeywords.Life)
                return entry.value;
        return null;
    }

    /// <summary>Adds a value; an earlier one of the kind goes on to count.</summary>
    public void Add(AbilityKeywords keyword, int value)
    {
        data = new AbilityData(data);
        named = named.With(keyword);
        data.data.Add(new AbilityData.AbilityStatData { id = (int)keyword, value = value });
    }
}
