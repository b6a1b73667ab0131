/*
 * Adds a uniqueness check and index searches to sequences.
 */
namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public static class LinqExtensions
{
    /// <summary>
    /// Enumerates the sequence twice, so it must yield the same items both times. An empty sequence
    /// counts as unique.
    /// </summary>
    public static bool AllUnique<T>(this IEnumerable<T> _collection) =>
        _collection.Distinct().Count() == _collection.Count();

    public static int IndexOf<T>(this IEnumerable<T> _collection, Func<T, bool> _predicate)
    {
        foreach (var (index, item) in _collection.Index())
            if (_predicate(item))
                return index;
        return -1;
    }

    /// <summary>
    /// A null value gives -1 without a search.
    /// </summary>
    public static int IndexOf<T>(this IEnumerable<T> _collection, T _value) =>
        _value is null ? -1 : _collection.IndexOf(item => _value.Equals(item));
}
