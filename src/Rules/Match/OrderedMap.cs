using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Korvu.Rules.Match;

/// <summary>
/// A dictionary that keeps its entries in the order in which they were added. It is meant for few entries, because it
/// searches them one by one.
/// </summary>
public sealed class OrderedMap<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    TKey[] keys = [];
    TValue[] values = [];

    public int Count { get; private set; }

    /// <summary>The values in order. Values that are added later are missing in the returned span.</summary>
    public ReadOnlySpan<TValue> Values => values.AsSpan(0, Count);

    public ReadOnlySpan<TKey> Keys => keys.AsSpan(0, Count);

    public TValue this[TKey key]
    {
        get => TryGetValue(key, out var value)
            ? value
            : throw new KeyNotFoundException($"There is no {typeof(TValue).Name} {key}.");
        set
        {
            var position = PositionOf(key);
            if (position < 0) Append(key, value);
            else values[position] = value;
        }
    }

    public bool ContainsKey(TKey key) => PositionOf(key) >= 0;

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var position = PositionOf(key);
        value = position < 0 ? default : values[position];
        return position >= 0;
    }

    public bool Remove(TKey key)
    {
        var position = PositionOf(key);
        if (position < 0) return false;
        Count--;
        Array.Copy(keys, position + 1, keys, position, Count - position);
        Array.Copy(values, position + 1, values, position, Count - position);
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

    int PositionOf(TKey key)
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
