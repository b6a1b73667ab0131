/*
 * Offers array, list and dictionary operations, mostly thin layers over the standard library. The
 * array methods Add and Remove return their result instead of changing the argument, whereas the
 * list and dictionary methods work on the collection that they receive. Both Remove overloads find
 * an index and leave the rest to RemoveAt.
 */
using System.Globalization;

namespace Quorvell;

/// <summary>Small methods for collections, texts, numbers and scenes. Currently unused.</summary>
public static partial class Helpers
{
    public delegate bool BoolPredicate<in T>(T _checkVal);

    public static T[] Add<T>(T[]? _array, T _newValue) => [.. _array ?? [], _newValue];

    /// <summary>
    /// Removes the first match only. Without a match the same array comes back, not a copy, and
    /// null gives an empty array.
    /// </summary>
    public static T[] Remove<T>(T[]? _array, T _valToRemove) =>
        RemoveAt(_array ?? [], IndexOf(_array ?? [], _valToRemove));

    public static T[] Remove<T>(T[]? _array, BoolPredicate<T> _predicate) =>
        RemoveAt(_array ?? [], Array.FindIndex(_array ?? [], item => _predicate(item)));

    public static int IndexOf<T>(T[] _array, T _val) => Array.IndexOf(_array, _val);

    public static T? Find<T>(T[] _array, BoolPredicate<T> _predicate) => Array.Find(_array, item => _predicate(item));

    public static bool ArrayContains<T>(T[] a_array, T a_element) => ArrayContains(a_array, a_element, out _);

    /// <summary>
    /// The index is -1 if the element is absent.
    /// </summary>
    public static bool ArrayContains<T>(T[] a_array, T a_element, out int a_index) =>
        (a_index = IndexOf(a_array, a_element)) >= 0;

    public static bool ArrayValueComparison<T>(T[] a_array, T[] a_otherArray) => a_array.SequenceEqual(a_otherArray);

    /// <summary>
    /// Items that already are a T are kept, null becomes the default, and other items are converted
    /// independently of the user's culture. For example, the objects "2", null and 3 become the
    /// integers 2, 0 and 3.
    /// </summary>
    public static T[] ArrayCast<T, U>(U[] a_array) => Array.ConvertAll(
        a_array, item => item is T typedItem ? typedItem : item is null ? default!
            : (T)Convert.ChangeType(item, typeof(T), CultureInfo.InvariantCulture));

    public static void Resize<T>(List<T?> list, int newCount)
    {
        // A negative count would make RemoveRange throw, so it is treated as 0.
        newCount = Math.Max(newCount, 0);
        if (list.Count > newCount)
            list.RemoveRange(newCount, list.Count - newCount);
        while (list.Count < newCount)
            list.Add(default);
    }

    public static void AddUniqueValue<T>(List<T> _list, T _item)
    {
        if (!_list.Contains(_item))
            _list.Add(_item);
    }

    /// <summary>
    /// Items are compared with the growing list, so a duplicate within the collection is added once
    /// too.
    /// </summary>
    public static void AddUniqueValues<T>(List<T> _list, IEnumerable<T> _collection)
    {
        foreach (var item in _collection)
            AddUniqueValue(_list, item);
    }

    public static List<T> RemoveNullValuesFromCollection<T>(IEnumerable<T?>? _origin) where T : class =>
        [.. (_origin ?? []).OfType<T>()];

    /// <summary>Also removes empty strings.</summary>
    public static List<string> RemoveNullValuesFromCollection(IEnumerable<string?>? _origin) =>
        [.. (_origin ?? []).OfType<string>().Where(text => text.Length > 0)];

    /// <summary>Also sorts the array.</summary>
    public static void CountArrayFrequencies<T>(T[] _array, Dictionary<T, int> _outValues) where T : notnull
    {
        // Sorting first makes the groups appear in ascending order. The elements must be
        // comparable.
        Array.Sort(_array);
        foreach (var group in _array.GroupBy(value => value))
            _outValues.Add(group.Key, group.Count());
    }

    /// <summary>Adds the missing entries to the newer dictionary and returns that dictionary.</summary>
    public static Dictionary<T, U> MergeDictionaries<T, U>(Dictionary<T, U> a_older, Dictionary<T, U> a_newer)
        where T : notnull
    {
        // TryAdd keeps existing entries, so the newer value wins. Merging a=1, b=2 into b=3 gives
        // b=3, a=1.
        foreach (var (key, value) in a_older)
            a_newer.TryAdd(key, value);
        return a_newer;
    }

    public static void SwapElements<T>(IList<T> _list, int index1, int index2) =>
        (_list[index1], _list[index2]) = (_list[index2], _list[index1]);

    /// <summary>Moves every element to another position, unlike <see cref="ShuffleArray"/>.</summary>
    public static void Shuffle<T>(IList<T> _list)
    {
        var lastIndex = _list.Count - 1;
        // The upper bound of Next is exclusive, so no element is swapped with itself, and each one
        // from index 1 on ends up elsewhere. Index 0 is left for the next step.
        for (var i = lastIndex; i >= 2; i--)
            SwapElements(_list, i, Random.Shared.Next(1, i));
        // Moves the first element away, and the one that replaces it also gets a new position. For
        // a, b, c the loop gives a, c, b and this swap gives c, a, b. Lists with fewer than two
        // elements stay as they are.
        if (lastIndex >= 2)
            SwapElements(_list, 0, Random.Shared.Next(1, lastIndex));
        else if (lastIndex == 1)
            SwapElements(_list, 0, 1);
    }

    public static void ShuffleArray<T>(T[] a_array) => Random.Shared.Shuffle(a_array);

    /// <summary>
    /// A negative index means that nothing was found.
    /// </summary>
    static T[] RemoveAt<T>(T[] array, int index) => index < 0 ? array : [.. array[..index], .. array[(index + 1)..]];
}
