namespace Quorvell.Objects;

/// <summary>
/// Reads tables of key and value pairs. Null counts as an empty table. Currently unused: the game uses dictionaries.
/// </summary>
public static class GenericMappingUtility
{
    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings)
        where TKey : notnull => Collect(_mappings, index => $" at index {index}");

    /// <summary>If a key occurs twice, the last value is used.</summary>
    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(
        this IEnumerable<GenericMapping<TKey, TValue>>? _mappings)
        where TKey : notnull => Collect(_mappings, _ => "");

    public static TValue? Get<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, TKey _key, TValue? _default = default) =>
        _mappings.Get(mapping => Equals(mapping.key, _key), _default);

    /// <summary>The first match.</summary>
    public static TValue? Get<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, Predicate<GenericMapping<TKey, TValue>> _predicate,
        TValue? _default = default) =>
        _mappings?.FirstOrDefault(mapping => _predicate(mapping)) is { } found ? found.value : _default;

    /// <summary>Calls back with the first value for a key. Returns false if there is none.</summary>
    public static bool ForValue<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, TKey _key,
        Action<TValue>? _callback, bool _nullCheck = true)
    {
        if (_mappings?.FirstOrDefault(mapping => Equals(mapping.key, _key)) is not { } found
            || _nullCheck && IsNullOrDestroyed(found.value))
            return false;
        _callback?.Invoke(found.value);
        return true;
    }

    /// <summary>
    /// Activates the objects of one key and deactivates those of all others. Objects of both stay active if they
    /// persist. Otherwise they are deactivated and activated again.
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
            if (IsNullOrDestroyed(mapping.key))
                QVLog.Warning(
                    $"Invalid key value{place(index)} in generic mapping. Can't have null key value in dictionary");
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
            // Without persistence, all entries with the key are left unchanged, not only the chosen one.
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

    static bool IsNullOrDestroyed<T>(T value) => value is null || value is EngineObject item && !item.IsAlive();
}
