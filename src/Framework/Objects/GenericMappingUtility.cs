namespace Quorvell.Objects;

/// <summary>Reads tables of mappings. A missing table counts as an empty one.</summary>
public static class GenericMappingUtility
{
    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings)
        where TKey : notnull => Collect(_mappings, index => $" at index {index}");

    /// <summary>Of two mappings with one key the later counts.</summary>
    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(this IEnumerable<GenericMapping<TKey, TValue>>? _mappings)
        where TKey : notnull => Collect(_mappings, _ => "");

    public static TValue? Get<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, TKey _key, TValue? _default = default) =>
        _mappings.Get(mapping => Equals(mapping.key, _key), _default);

    /// <summary>The first that passes.</summary>
    public static TValue? Get<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, Predicate<GenericMapping<TKey, TValue>> _predicate,
        TValue? _default = default) =>
        _mappings?.FirstOrDefault(mapping => _predicate(mapping)) is { } found ? found.value : _default;

    /// <summary>
    /// Calls with the value of the first mapping with the key; false where there is nothing to call with.
    /// </summary>
    public static bool ForValue<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, TKey _key,
        Action<TValue>? _callback, bool _nullCheck = true)
    {
        if (_mappings?.FirstOrDefault(mapping => Equals(mapping.key, _key)) is not { } found
            || _nullCheck && IsNone(found.value))
            return false;
        _callback?.Invoke(found.value);
        return true;
    }

    /// <summary>
    /// Switches on what belongs to a key, and off what belongs to the others. What belongs to both stays on throughout
    /// if it is to persist; otherwise it goes off and on again.
    /// </summary>
    public static bool SetActiveToggle<TKey>(
        this IReadOnlyList<ToggleMapping<TKey>?>? _mappings, TKey _toActivate, bool _persistStates = false) =>
        Toggle(_mappings, _toActivate, _persistStates, item => item, (item, on) =>
        {
            if (item.IsAlive())
                item.SetActive(on);
        });

    public static bool SetActiveToggle<TKey>(
        this IReadOnlyList<ComplexToggleMapping<TKey>?>? _mappings, TKey _toActivate, bool _persistStates = false) =>
        Toggle(_mappings, _toActivate, _persistStates, target => target.Target, (target, on) => target.Enabled = on);

    static Dictionary<TKey, TValue> Collect<TKey, TValue>(IEnumerable<GenericMapping<TKey, TValue>>? mappings,
        Func<int, string> place)
        where TKey : notnull
    {
        var found = new Dictionary<TKey, TValue>();
        foreach (var (index, mapping) in (mappings ?? []).Index())
        {
            if (IsNone(mapping.key))
                QVLog.Warning($"Invalid key value{place(index)} in generic mapping. Can't have null key value in dictionary");
            else
                found[mapping.key] = mapping.value;
        }
        return found;
    }

    static bool Toggle<TKey, TItem>(
        IReadOnlyList<GenericMapping<TKey, TItem[]>?>? mappings, TKey key, bool persists,
        Func<TItem, EngineObject?> identify, Action<TItem, bool> set)
    {
        var matching = (mappings ?? []).Where(mapping => mapping is not null && Equals(mapping.key, key));
        var chosen = persists ? matching.FirstOrDefault() : matching.LastOrDefault();
        var kept = persists ? (chosen?.value ?? []).Select(identify).ToHashSet() : [];
        foreach (var mapping in mappings ?? [])
        {
            // Without persistence every mapping with the key is left alone, not only the one that counts.
            if (mapping is null || mapping == chosen || !persists && Equals(mapping.key, key))
                continue;
            foreach (var item in mapping.value ?? [])
                if (!kept.Contains(identify(item)))
                    set(item, false);
        }
        foreach (var item in chosen?.value ?? [])
            set(item, true);
        return chosen is not null;
    }

    static bool IsNone<T>(T value) => value is null || value is EngineObject item && !item.IsAlive();
}
