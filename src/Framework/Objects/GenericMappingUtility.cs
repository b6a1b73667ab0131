/*
 * Looks up values in lists of key-value mappings and switches groups of objects by key. The
 * ToDictionary overloads share CreateDictionary, and the SetActiveToggle overloads share
 * ActivateOnly, to which they pass how to find an item's target and how to switch it. A null list
 * counts as an empty one, so callers get an empty dictionary, the default value or false.
 */
namespace Quorvell.Objects;

/// <summary>Currently unused.</summary>
public static class GenericMappingUtility
{
    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings)
        where TKey : notnull => CreateDictionary(_mappings, index => $" at index {index}");

    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(
        this IEnumerable<GenericMapping<TKey, TValue>>? _mappings)
        where TKey : notnull => CreateDictionary(_mappings, _ => "");

    public static TValue? Get<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, TKey _key, TValue? _default = default) =>
        _mappings.Get(mapping => Equals(mapping.key, _key), _default);

    /// <summary>
    /// Takes the first match in list order. The default stands in only for a missing mapping: a
    /// mapping that matches and holds null returns null.
    /// </summary>
    public static TValue? Get<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, Predicate<GenericMapping<TKey, TValue>> _predicate,
        TValue? _default = default) =>
        _mappings?.FirstOrDefault(mapping => _predicate(mapping)) is { } match ? match.value : _default;

    /// <summary>
    /// Returns true once a mapping is found and its value accepted, even if the callback is null.
    /// With _nullCheck off, the callback can receive a null or destroyed value.
    /// </summary>
    public static bool ForValue<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? _mappings, TKey _key,
        Action<TValue>? _callback, bool _nullCheck = true)
    {
        if (_mappings?.FirstOrDefault(mapping => Equals(mapping.key, _key)) is not { } match
            || _nullCheck && IsNullOrDestroyed(match.value))
            return false;
        _callback?.Invoke(match.value);
        return true;
    }

    /// <summary>Activates the objects of one key and deactivates those of all others.</summary>
    public static bool SetActiveToggle<TKey>(
        this IReadOnlyList<ToggleMapping<TKey>?>? _mappings, TKey _toActivate, bool _persistStates = false) =>
        ActivateOnly(_mappings, _toActivate, _persistStates, sceneObject => sceneObject,
            (sceneObject, isActive) =>
            {
                if (sceneObject.IsAlive())
                    sceneObject.SetActive(isActive);
            });

    public static bool SetActiveToggle<TKey>(
        this IReadOnlyList<ComplexToggleMapping<TKey>?>? _mappings, TKey _toActivate, bool _persistStates = false) =>
        ActivateOnly(_mappings, _toActivate, _persistStates, toggle => toggle.Target,
            (toggle, isActive) => toggle.Enabled = isActive);

    static Dictionary<TKey, TValue> CreateDictionary<TKey, TValue>(IEnumerable<GenericMapping<TKey, TValue>>? mappings,
        Func<int, string> describePosition)
        where TKey : notnull
    {
        var dictionary = new Dictionary<TKey, TValue>();
        foreach (var (index, mapping) in (mappings ?? []).Index())
        {
            // A dictionary throws on a null key, so such mappings are skipped with a warning. For
            // duplicate keys the last one wins: (a, 1), (a, 2) gives a = 2.
            if (IsNullOrDestroyed(mapping.key))
                QVLog.Warning(
                    $"Invalid key value{describePosition(index)} in generic mapping. Can't have null key value in dictionary");
            else
                dictionary[mapping.key] = mapping.value;
        }
        return dictionary;
    }

    static bool ActivateOnly<TKey, TItem>(
        IReadOnlyList<GenericMapping<TKey, TItem[]>?>? mappings, TKey key, bool persistStates,
        Func<TItem, EngineObject?> getTarget, Action<TItem, bool> setActive)
    {
        var allMappings = (mappings ?? []).OfType<GenericMapping<TKey, TItem[]>>().ToList();
        // If nothing matches, the items of all mappings are still deactivated and the result is
        // false.
        var matchingMappings = allMappings.FindAll(mapping => Equals(mapping.key, key));
        GenericMapping<TKey, TItem[]>? selectedMapping;
        IEnumerable<TItem> itemsToDeactivate;
        if (persistStates)
        {
            // The first match wins here, and later mappings with the same key are deactivated like
            // the others. With A: [x, y] and B: [y, z], activating A switches off only z, so y
            // isn't turned off and on again.
            selectedMapping = matchingMappings.FirstOrDefault();
            // Targets of the selected mapping are not deactivated, even if they are also in another mapping.
            var keptTargets = (selectedMapping?.value ?? []).Select(getTarget).ToHashSet();
            itemsToDeactivate = allMappings.SelectMany(mapping => mapping.value ?? [])
                .Where(item => !keptTargets.Contains(getTarget(item)));
        }
        else
        {
            // The last match wins here, and earlier mappings with the same key are themselves
            // neither activated nor deactivated.
            selectedMapping = matchingMappings.LastOrDefault();
            itemsToDeactivate = allMappings.Except(matchingMappings).SelectMany(mapping => mapping.value ?? []);
        }
        // Deactivation must come first: without persistStates an item can be in both sequences,
        // and it has to end up active.
        foreach (var item in itemsToDeactivate)
            setActive(item, false);
        foreach (var item in selectedMapping?.value ?? [])
            setActive(item, true);
        return selectedMapping is not null;
    }

    static bool IsNullOrDestroyed<T>(T value) =>
        value is null || value is EngineObject engineObject && !engineObject.IsAlive();
}
