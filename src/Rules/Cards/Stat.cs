using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>A number of a player or a card, such as Life: a base value plus modifiers.</summary>
public sealed class Stat
{
    public int statId;

    /// <summary>The value in the definition of the card or player.</summary>
    public int originalValue;
    public int minValue;
    public int maxValue;
    public bool baseZero;

    /// <summary>Set this before <see cref="baseValue"/> to name the card that causes the change.</summary>
    public RuntimeCard? changedByCard;

    public int currentModifierIndex;

    /// <summary>The kind of stat. Only set for the stats of cards.</summary>
    internal CardStatsEnum name;

    internal IStatOwner? owner;

    int _baseValue;
    int nextModifierId;
    bool hadDelayedOrTemporaryModifier;
    OrderedMap<int, StatModifier>? _modifiers;

    public Stat() { }

    /// <summary>Copies a stat without its modifiers.</summary>
    public Stat(Stat newStat)
        : this(
            newStat.statId, newStat.baseValue, newStat.originalValue,
            newStat.minValue, newStat.maxValue, newStat.baseZero)
    { }

    public Stat(DefinitionStat newStat)
        : this(
            newStat.currentId, newStat.baseValue, newStat.originalValue,
            newStat.minValue, newStat.maxValue, newStat.baseZero)
    { }

    public Stat(PlayfabCardData.Stat newStat)
        : this(
            newStat.statId, newStat.originalValue, newStat.originalValue,
            newStat.minValue, newStat.maxValue, newStat.baseZero)
    { }

    Stat(int statId, int baseValue, int originalValue, int minValue, int maxValue, bool baseZero)
    {
        this.statId = statId;
        this.originalValue = originalValue;
        this.minValue = minValue;
        this.maxValue = maxValue;
        SetBaseValueWithoutInvoke(baseValue);
        this.baseZero = baseZero;
    }

    /// <summary>
    /// Raised with the effective value before the change, this stat, and the card that caused the change, if any.
    /// </summary>
    public event Action<int, Stat, RuntimeCard?>? onValueChanged;
    public event Action<int>? onModifierAdded;

    /// <summary>Raised when a modifier expires, but not by <see cref="RemoveModifier"/>.</summary>
    public event Action<int>? onModifierRemoved;

    public OrderedMap<int, StatModifier> modifiers => _modifiers ??= new();

    /// <summary>
    /// Damage can reduce the base value below <see cref="minValue"/>. Healing must then close the gap before
    /// <see cref="effectiveValue"/> rises.
    /// </summary>
    public int baseValue
    {
        get => _baseValue;
        set
        {
            var before = effectiveValue;
            SetBaseValueWithoutInvoke(value);
            NotifyValueChanged(before, changedByCard);
            changedByCard = null;
        }
    }

    public int baseValueNoNotifiy
    {
        get => _baseValue;
        set => SetBaseValueWithoutInvoke(value);
    }

    public int effectiveValue
    {
        get
        {
            var sum = ValueBeforeLimits;
            return sum < minValue ? minValue : sum > maxValue ? maxValue : sum;
        }
    }

    internal int AmountBelowMaximum => maxValue - effectiveValue;

    public int DelayedModifierCount
    {
        get
        {
            var count = 0;
            if (_modifiers == null) return count;
            foreach (var modifier in _modifiers.Values)
                if (modifier.delay > 0) count++;
            return count;
        }
    }

    /// <summary>Includes modifiers that are still delayed.</summary>
    public int SumModifiersAddedAfter(int index)
    {
        var sum = 0;
        if (_modifiers == null) return sum;
        foreach (var modifier in _modifiers.Values)
            if (modifier.index > index) sum += modifier.value;
        return sum;
    }

    int ValueBeforeLimits
    {
        get
        {
            var sum = _baseValue;
            if (_modifiers == null) return sum;
            foreach (var modifier in _modifiers.Values)
            {
                if (modifier.delay > 0) continue;
                sum += modifier.value;
                if (sum < 0 && baseZero) sum = 0;
            }
            return sum;
        }
    }

    public void Pay(int price)
    {
        // The player sees at most maxValue. So what modifiers add beyond it is removed first, and the price is taken
        // from the visible value.
        _baseValue -= Math.Max(0, ValueBeforeLimits - maxValue);
        baseValue -= price;
    }

    public void SetBaseValueWithoutInvoke(int value) => _baseValue = Math.Min(value, maxValue);

    public int AddModifier(StatModifier modifier, bool invokeUpdate)
    {
        while (modifiers.ContainsKey(nextModifierId)) nextModifierId++;
        modifier.id = nextModifierId;
        modifier.index = ++currentModifierIndex;
        hadDelayedOrTemporaryModifier |= modifier.delay > 0 || !modifier.IsPermanent();

        var before = effectiveValue;
        modifiers[modifier.id] = modifier;
        if (invokeUpdate) NotifyValueChanged(before, cause: null);
        onModifierAdded?.Invoke(modifier.id);
        return modifier.id;
    }

    public void RemoveModifier(int modID, bool invokeUpdate)
    {
        var before = effectiveValue;
        RemoveSilently(modID);
        if (invokeUpdate) NotifyValueChanged(before, cause: null);
    }

    // A new modifier can have the id of a removed one, so an equal id is not enough.
    public bool HasModifier(StatModifier modifier) =>
        _modifiers != null && _modifiers.TryGetValue(modifier.id, out var current) && current == modifier;

    public void NotifyValueChanged(int before, RuntimeCard? cause)
    {
        onValueChanged?.Invoke(before, this, cause);
        owner?.OnStatChanged(this, before, cause);
    }

    public void OnEndTurn()
    {
        if (hadDelayedOrTemporaryModifier && _modifiers != null) ReduceDelaysAndDurations(_modifiers);
    }

    public void ClearModifiers()
    {
        _modifiers = null;
        nextModifierId = 0;
    }

    void ReduceDelaysAndDurations(OrderedMap<int, StatModifier> currentModifiers)
    {
        var before = effectiveValue;
        var hasDelayEnded = false;
        List<StatModifier>? expired = null;
        foreach (var modifier in currentModifiers.Values)
        {
            if (modifier.delay > 0)
                hasDelayEnded |= --modifier.delay == 0;
            else if (!modifier.IsPermanent() && --modifier.duration <= 0)
                (expired ??= []).Add(modifier);
        }

        foreach (var modifier in expired ?? [])
        {
            onModifierRemoved?.Invoke(modifier.id);
            RemoveSilently(modifier.id);
        }
        if (hasDelayEnded || expired != null) NotifyValueChanged(before, cause: null);
    }

    void RemoveSilently(int modifierId)
    {
        if (_modifiers?.Remove(modifierId) == true) nextModifierId = Math.Min(nextModifierId, modifierId);
    }
}
