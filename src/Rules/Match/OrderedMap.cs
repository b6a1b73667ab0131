using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Korvu.Rules.Match;

/// <summary>A dictionary for few entries, which stay in the order in which they were added.</summary>
public sealed class OrderedMap<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    TKey[] keys = [];
    TValue[] values = [];

    public int Count { get; private set; }

    /// <summary>
    /// The returned span does not show values that are added afterwards, and must not be used after an entry was
    /// removed.
    /// </summary>
    public ReadOnlySpan<TValue> Values => values.AsSpan(0, Count);

    public ReadOnlySpan<TKey> Keys => keys.AsSpan(0, Count);

    public TValue this[TKey key]
    {
        get => TryGetValue(key, out var value)
            ? value
            : throw new KeyNotFoundException($"There is no {typeof(TValue).Name} {key}.");
        set
        {
            var index = IndexOf(key);
            if (index < 0) Append(key, value);
            else values[index] = value;
        }
    }

    public bool ContainsKey(TKey key) => IndexOf(key) >= 0;

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var index = IndexOf(key);
        value = index < 0 ? default : values[index];
        return index >= 0;
    }

    public bool Remove(TKey key)
    {
        var index = IndexOf(key);
        if (index < 0) return false;
        Count--;
        Array.Copy(keys, index + 1, keys, index, Count - index);
        Array.Copy(values, index + 1, values, index, Count - index);
        keys[Count] = default!;
        values[Count] = default!;
        return true;
    }

    public void Clear()
    {
        keys = [];
        values = [];
        Count = 0;
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return new(keys[i], values[i]);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    int IndexOf(TKey key)
    {
        for (var i = 0; i < Count; i++)
            if (EqualityComparer<TKey>.Default.Equals(keys[i], key))
                return i;
        return -1;
    }

    void Append(TKey key, TValue value)
    {
        if (Count == keys.Length)
        {
            Array.Resize(ref keys, Count == 0 ? 2 : Count * 2);
            Array.Resize(ref values, keys.Length);
        }
        keys[Count] = key;
        values[Count++] = value;
    }
}
