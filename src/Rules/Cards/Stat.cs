using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>A number of a player or a card, such as Life: a base value with modifiers on top.</summary>
public sealed class Stat
{
    public int statId;

    /// <summary>The value printed in the definition.</summary>
    public int originalValue;
    public int minValue;
    public int maxValue;

    /// <summary>Whether the sum stays at 0 or above after each modifier that is added up.</summary>
    public bool baseZero;

    /// <summary>The card that causes the next change of the base value. The change resets it.</summary>
    public RuntimeCard? changedByCard;
    public int currentModifierIndex;

    /// <summary>Which stat of a card it is.</summary>
    internal CardStatsEnum name;

    internal IStatOwner? owner;

    int _baseValue;
    int lowestFreeId;

    /// <summary>
    /// Whether the stat has ever had a modifier with a delay or an end. If not, the end of a turn changes nothing.
    /// </summary>
    bool changesWithTime;
    OrderedMap<int, StatModifier>? _modifiers;

    public Stat() { }

    /// <summary>A copy without the modifiers.</summary>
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
    public event Action<int>? onModifierRemoved;

    /// <summary>The modifiers by id, in the order in which they are added up.</summary>
    public OrderedMap<int, StatModifier> modifiers => _modifiers ??= new();

    /// <summary>
    /// Damage can take it below <see cref="minValue"/>. Healing then has to make up for the difference first.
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
            var sum = Sum;
            return sum < minValue ? minValue : sum > maxValue ? maxValue : sum;
        }
    }

    /// <summary>What is missing to the maximum. Healing by more would absorb later damage without being seen.</summary>
    internal int AmountToMaximum => maxValue - effectiveValue;

    /// <summary>How many modifiers are still delayed.</summary>
    public int DelayedModifiers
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

    /// <summary>The sum of all present modifiers that were added after the one with this index.</summary>
    public int AddedSince(int index)
    {
        var sum = 0;
        if (_modifiers == null) return sum;
        foreach (var modifier in _modifiers.Values)
            if (modifier.index > index) sum += modifier.value;
        return sum;
    }

    int Sum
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

    /// <summary>
    /// Pays a price with this stat. Whatever exceeds the maximum is lost, since the player never sees it.
    /// </summary>
    public void Pay(int price) => baseValue -= price + Math.Max(0, Sum - maxValue);

    public void SetBaseValueWithoutInvoke(int value) => _baseValue = Math.Min(value, maxValue);

    public int AddModifier(StatModifier modifier, bool invokeUpdate)
    {
        while (modifiers.ContainsKey(lowestFreeId)) lowestFreeId++;
        modifier.id = lowestFreeId;
        modifier.index = ++currentModifierIndex;
        changesWithTime |= modifier.delay > 0 || !modifier.IsPermanent();

        var before = effectiveValue;
        modifiers[modifier.id] = modifier;
        if (invokeUpdate) NotifyValueChanged(before, null);
        onModifierAdded?.Invoke(modifier.id);
        return modifier.id;
    }

    public void RemoveModifier(int modID, bool invokeUpdate)
    {
        var before = effectiveValue;
        Remove(modID);
        if (invokeUpdate) NotifyValueChanged(before, null);
    }

    /// <summary>Whether the stat has this modifier. Another one with the same id does not count.</summary>
    public bool Holds(StatModifier modifier) =>
        _modifiers != null && _modifiers.TryGetValue(modifier.id, out var held) && held == modifier;

    public void NotifyValueChanged(int before, RuntimeCard? cause)
    {
        onValueChanged?.Invoke(before, this, cause);
        owner?.OnStatChanged(this, before, cause);
    }

    /// <summary>Counts delays and durations down by one.</summary>
    public void OnEndTurn()
    {
        if (changesWithTime && _modifiers != null) CountDown(_modifiers);
    }

    public void ClearModifiers()
    {
        _modifiers = null;
        lowestFreeId = 0;
    }

    void CountDown(OrderedMap<int, StatModifier> held)
    {
        var before = effectiveValue;
        var changed = false;
        List<StatModifier>? expired = null;
        foreach (var modifier in held.Values)
        {
            if (modifier.delay > 0)
                changed |= --modifier.delay == 0;
            else if (!modifier.IsPermanent() && --modifier.duration <= 0)
                (expired ??= []).Add(modifier);
        }

        foreach (var modifier in expired ?? [])
        {
            onModifierRemoved?.Invoke(modifier.id);
            Remove(modifier.id);
        }
        if (changed || expired != null) NotifyValueChanged(before, null);
    }

    void Remove(int modID)
    {
        if (_modifiers?.Remove(modID) == true) lowestFreeId = Math.Min(lowestFreeId, modID);
    }
}
