using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>One number of a player or a card: a base value and the modifiers on top of it.</summary>
public sealed class Stat
{
    public int statId;

    /// <summary>The value printed in the definition.</summary>
    public int originalValue;
    public int minValue;
    public int maxValue;

    /// <summary>While modifiers are added up, the sum never falls below 0.</summary>
    public bool baseZero;

    /// <summary>The card to name as the cause of the next change of the base value.</summary>
    public RuntimeCard? changedByCard;
    public int currentModifierIndex;

    /// <summary>What a card calls it.</summary>
    internal CardStatsEnum name;

    /// <summary>The card or player whose number it is.</summary>
    internal IStatOwner? owner;

    int _baseValue;
    int lowestFreeId;

    /// <summary>It has had a modifier that comes later or wears off. Most last, and need no look at the end of a turn.</summary>
    bool changesWithTime;
    OrderedMap<int, StatModifier>? _modifiers;

    public Stat() { }

    /// <summary>A copy without the modifiers.</summary>
    public Stat(Stat newStat)
        : this(newStat.statId, newStat.baseValue, newStat.originalValue, newStat.minValue, newStat.maxValue, newStat.baseZero) { }

    public Stat(DefinitionStat newStat)
        : this(newStat.currentId, newStat.baseValue, newStat.originalValue, newStat.minValue, newStat.maxValue, newStat.baseZero) { }

    public Stat(PlayfabCardData.Stat newStat)
        : this(newStat.statId, newStat.originalValue, newStat.originalValue, newStat.minValue, newStat.maxValue, newStat.baseZero) { }

    Stat(int statId, int baseValue, int originalValue, int minValue, int maxValue, bool baseZero)
    {
        this.statId = statId;
        this.originalValue = originalValue;
        this.minValue = minValue;
        this.maxValue = maxValue;
        SetBaseValueWithoutInvoke(baseValue);
        this.baseZero = baseZero;
    }

    /// <summary>Takes the effective value before the change, this stat, and the card that caused it, if any.</summary>
    public event Action<int, Stat, RuntimeCard?>? onValueChanged;
    public event Action<int>? onModifierAdded;
    public event Action<int>? onModifierRemoved;

    /// <summary>The modifiers by id, in the order in which they apply.</summary>
    public OrderedMap<int, StatModifier> modifiers => _modifiers ??= new();

    /// <summary>Damage can take it below the minimum, which a later heal then has to make up for.</summary>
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

    /// <summary>What it can still gain. Healing beyond would lie hidden on top, and swallow the next blows.</summary>
    internal int Room => maxValue - effectiveValue;

    /// <summary>How many changes are to come in some turns.</summary>
    public int Awaited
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

    /// <summary>What has been added after a modifier with this index, and is still there.</summary>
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

    /// <summary>Pays with it. What lies above the maximum is shown to nobody, and buys nothing.</summary>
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
        TakeOff(modID);
        if (invokeUpdate) NotifyValueChanged(before, null);
    }

    /// <summary>Whether this very modifier is on the stat, not another one that has taken over its id.</summary>
    public bool Holds(StatModifier modifier) =>
        _modifiers != null && _modifiers.TryGetValue(modifier.id, out var held) && held == modifier;

    public void NotifyValueChanged(int before, RuntimeCard? cause)
    {
        onValueChanged?.Invoke(before, this, cause);
        owner?.OnStatChanged(this, before, cause);
    }

    /// <summary>Counts delays and durations down.</summary>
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
            TakeOff(modifier.id);
        }
        if (changed || expired != null) NotifyValueChanged(before, null);
    }

    void TakeOff(int modID)
    {
        if (_modifiers?.Remove(modID) == true) lowestFreeId = Math.Min(lowestFreeId, modID);
    }
}
