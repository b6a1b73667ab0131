using Korvu.Rules.Match;

namespace Korvu;

/// <summary>
/// One ability of a card or a creature power in a match: when it fires, whom it reaches, what it does.
/// </summary>
public sealed class RuntimeAbility
{
    public TriggerTypes triggerType;
    public Trigger? trigger;
    public AbilityEffect abilityEffectType;
    public Effect? effect;
    public EffectTarget target;

    /// <summary>
    /// The values of the effect. They are shared with the catalogue until <see cref="Add"/> copies them.
    /// </summary>
    public AbilityData data { get; private set; }

    /// <summary>
    /// The kinds of values in <see cref="data"/>. Effects ask for many kinds, most of which are missing.
    /// </summary>
    EnumSet<AbilityKeywords> kinds;

    /// <summary>The last operation in which the ability fired, and how often it fired there.</summary>
    internal int lastOperation;
    internal int timesFired;

    public RuntimeAbility() => data = new AbilityData();

    public RuntimeAbility(AbilityPlayfabData playfabData)
    {
        data = playfabData.abilityData;
        foreach (var entry in data.data) kinds = kinds.With((AbilityKeywords)entry.id);
        target = (EffectTarget)playfabData.targetID;
        triggerType = (TriggerTypes)playfabData.triggerID;
        trigger = Trigger.GetTrigger(triggerType);
        abilityEffectType = (AbilityEffect)playfabData.effectID;
        effect = Effect.GetEffect(this);
    }

    /// <summary>The ability that Alpha and Beta give: +1 Attack and +1 Life for the targets.</summary>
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

    /// <summary>Whether enemies with Stealth count as targets before the ability fires.</summary>
    public bool CanTargetRegardlessOfStealth() => target
        is EffectTarget.Card_Enemy_All or EffectTarget.Card_Enemy_Random
        or EffectTarget.Card_Enemy_Random_2 or EffectTarget.Card_Enemy_Random_Split;

    /// <summary>The first value of this kind.</summary>
    public int? Get(AbilityKeywords keyword)
    {
        if (!Has(keyword)) return null;
        foreach (var entry in data.data)
            if (entry.id == (int)keyword)
                return entry.value;
        return null;
    }

    public int Get(AbilityKeywords keyword, int fallback) => Get(keyword) ?? fallback;

    public bool Has(AbilityKeywords keyword) => kinds.Contains(keyword);

    /// <summary>The change of a card's Life. For a weapon, content calls it durability.</summary>
    public int? GetLifeOfCard()
    {
        foreach (var entry in data.data)
            if ((AbilityKeywords)entry.id is AbilityKeywords.Durability or AbilityKeywords.Life)
                return entry.value;
        return null;
    }

    /// <summary>Adds a value. If there is one of this kind already, that one still counts.</summary>
    public void Add(AbilityKeywords keyword, int value)
    {
        data = new AbilityData(data);
        kinds = kinds.With(keyword);
        data.data.Add(new AbilityData.AbilityStatData { id = (int)keyword, value = value });
    }
}
