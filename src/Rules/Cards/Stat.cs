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

    /// <summary>Whether the sum is raised to 0 each time a modifier makes it negative.</summary>
    public bool baseZero;

    /// <summary>The card that causes the next change of the base value. Reset to null by that change.</summary>
    public RuntimeCard? changedByCard;
    public int currentModifierIndex;

    /// <summary>The kind of stat, if the stat belongs to a card.</summary>
    internal CardStatsEnum name;

    internal IStatOwner? owner;

    int _baseValue;
    int lowestFreeId;

    /// <summary>
    /// Whether the stat has ever had a delayed or temporary modifier. If not, the end of a turn changes nothing.
    /// </summary>
    bool changesWithTime;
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
    public event Action<int>? onModifierRemoved;

    /// <summary>The modifiers by id, in the order in which they are added up.</summary>
    public OrderedMap<int, StatModifier> modifiers => _modifiers ??= new();

    /// <summary>
    /// Damage can reduce the base value below <see cref="minValue"/>. Healing must then make up for the difference
    /// first.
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

    /// <summary>
    /// How much the value can still rise. Healing must not add more, because the invisible excess would absorb later
    /// damage.
    /// </summary>
    internal int AmountToMaximum => maxValue - effectiveValue;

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

    /// <summary>The sum of the current modifiers that were added after the modifier with this index.</summary>
    public int SumModifiersAfter(int index)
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
    /// Pays a price with this stat. Any excess over the maximum is lost as well, because the player never sees it.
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

    /// <summary>Whether the stat has exactly this modifier, and not just another one with the same id.</summary>
    public bool HasModifier(StatModifier modifier) =>
        _modifiers != null && _modifiers.TryGetValue(modifier.id, out var held) && held == modifier;

    public void NotifyValueChanged(int before, RuntimeCard? cause)
    {
        onValueChanged?.Invoke(before, this, cause);
        owner?.OnStatChanged(this, before, cause);
    }

    /// <summary>Reduces the remaining delays and durations of the modifiers by one turn.</summary>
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
