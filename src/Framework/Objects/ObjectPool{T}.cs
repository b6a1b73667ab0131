/*
 * Reuses items instead of creating and destroying them. One list holds them all, and AliveObjects
 * is the border: items below that index are active, the rest wait for reuse. GetNextItem and
 * BatchSetAlive move the border up, creating an item if none is waiting; the Return methods and
 * ResetPool move it down. The events do the actual switching. Engine objects can be destroyed from
 * outside the pool, so the code has to check for those.
 */
namespace Quorvell.Objects;

public sealed class ObjectPool<T> : IEnumerable<T>, IDisposable where T : class
{
    /// <summary>The active items, followed by the unused ones.</summary>
    readonly List<T> itemPool = [];
    readonly Func<T> onCreateItem;
    bool disposedValue;

    /// <summary>A negative limit means no limit.</summary>
    public ObjectPool(
        Func<T> _onCreate, Action<T>? _onEnabled = null, Action<T>? _onDisabled = null,
        Action<T>? _onDestroy = null, int _poolLimit = -1)
    {
        ArgumentNullException.ThrowIfNull(_onCreate);
        onCreateItem = _onCreate;
        (OnEnabled, OnDisabled, OnDestroy, PoolLimit) = (_onEnabled, _onDisabled, _onDestroy, _poolLimit);
    }

    public int AliveObjects { get; private set; }

    public int PoolLimit { get; set; }

    public T this[int _index]
    {
        get
        {
            ThrowIfDisposed();
            // The cast turns a negative index into a huge number (-1 becomes 4294967295), so one
            // comparison covers both ends.
            return (uint)_index < (uint)AliveObjects ? itemPool[_index] : throw new IndexOutOfRangeException();
        }
    }

    public event Action<T>? OnEnabled;

    public event Action<T>? OnDisabled;

    public event Action<T>? OnDestroy;

    /// <summary>Whether another item can be activated.</summary>
    public static implicit operator bool(ObjectPool<T>? _pool) =>
        _pool is not null && (_pool.PoolLimit < 0 || _pool.AliveObjects < _pool.PoolLimit);

    public bool GetNextItem([NotNullWhen(true)] out T? _item)
    {
        ThrowIfDisposed();
        _item = null;
        while (AliveObjects < itemPool.Count && !Exists(itemPool[AliveObjects]))
            itemPool.RemoveAt(AliveObjects);
        // Destroyed active items still take up places. With a limit of 3 and three active items,
        // one of them destroyed, the sweep leaves two and a new item can be created.
        if (IsFull)
            RemoveDestroyedItems();
        if (IsFull)
        {
            QVLog.Error(
                $"Unable to create a new pool entry for use. The pool has reached the maximum size of {PoolLimit}");
            return false;
        }
        _item = ActivateNextItem();
        return true;
    }

    /// <summary>Activates or deactivates items until <paramref name="_count"/> items are active.</summary>
    public bool BatchSetAlive(int _count)
    {
        ThrowIfDisposed();
        if (PoolLimit >= 0 && PoolLimit < _count)
        {
            QVLog.Error($"Unable to set the pool alive count to {_count} as the maximum allowed size is {PoolLimit}");
            return false;
        }
        // Destroyed items must go first: they would count towards the target, and ActivateNextItem
        // doesn't check for them.
        RemoveDestroyedItems();
        while (AliveObjects < _count)
            ActivateNextItem();
        while (AliveObjects > _count)
            DeactivateItem(AliveObjects - 1);
        return true;
    }

    public bool ReturnItem(T _item)
    {
        // Only active items are searched, so returning an item twice gives false the second time.
        var index = FindIndex(item => ReferenceEquals(item, _item));
        if (index < 0)
            return false;
        DeactivateItem(index);
        return true;
    }

    public bool ReturnItems(Predicate<T> _criteria)
    {
        var previousCount = AliveObjects;
        // Deactivating moves the last active item to this index, so the search resumes at the same
        // index. With A, B, C active and A and C matching, C takes A's place and is found next.
        for (var index = FindIndex(_criteria); index >= 0; index = FindIndex(_criteria, index))
            DeactivateItem(index);
        return AliveObjects < previousCount;
    }

    public void ResetPool(bool _destroyItems = false)
    {
        ThrowIfDisposed();
        RemoveDestroyedItems();
        if (!_destroyItems)
        {
            while (AliveObjects > 0)
                DeactivateItem(AliveObjects - 1);
            return;
        }
        for (var i = 0; i < itemPool.Count; i++)
        {
            // Only active items still need disabling; DeactivateItem has raised the event for
            // returned ones.
            if (i < AliveObjects)
                OnDisabled?.Invoke(itemPool[i]);
            OnDestroy?.Invoke(itemPool[i]);
        }
        itemPool.Clear();
        AliveObjects = 0;
    }

    public T? Find(Predicate<T> _criteria, int _startIndex = 0) =>
        FindIndex(_criteria, _startIndex) is >= 0 and var index ? itemPool[index] : null;

    public int FindIndex(Predicate<T> _criteria, int _startIndex = 0)
    {
        ThrowIfDisposed();
        for (var i = _startIndex; i < AliveObjects; i++)
            if (Exists(itemPool[i]) && _criteria(itemPool[i]))
                return i;
        return -1;
    }

    /// <summary>ReturnItem can be called during the iteration, but another item may then be skipped.</summary>
    public IEnumerator<T> GetEnumerator()
    {
        // In an iterator this check runs at the first MoveNext, not at the call.
        ThrowIfDisposed();
        for (var i = 0; i < AliveObjects; i++)
            yield return itemPool[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Dispose()
    {
        if (disposedValue)
            return;
        // Has to run before the flag is set, as ResetPool throws on a disposed pool.
        ResetPool(_destroyItems: true);
        disposedValue = true;
    }

    /// <summary>
    /// Waiting items can still be reused at the limit, so the pool is full only when none is left
    /// and no more may be created.
    /// </summary>
    bool IsFull => AliveObjects == itemPool.Count && PoolLimit >= 0 && itemPool.Count >= PoolLimit;

    static bool Exists(T? item) => item is EngineObject engineObject ? engineObject.IsAlive() : item is not null;

    T ActivateNextItem()
    {
        if (AliveObjects == itemPool.Count)
            itemPool.Add(onCreateItem()
                ?? throw new InvalidOperationException(
                    $"Unable to create a new item of type {typeof(T).Name} for the pool"));
        var item = itemPool[AliveObjects];
        // Raised before the count goes up: if a handler throws, the item stays unused.
        OnEnabled?.Invoke(item);
        AliveObjects++;
        return item;
    }

    void DeactivateItem(int index)
    {
        // Swaps the item with the last active one, which keeps the active part unbroken but not in
        // order: returning B from A, B, C, D leaves A, D, C active and B unused.
        AliveObjects--;
        (itemPool[index], itemPool[AliveObjects]) = (itemPool[AliveObjects], itemPool[index]);
        OnDisabled?.Invoke(itemPool[AliveObjects]);
    }

    void RemoveDestroyedItems()
    {
        // Runs backwards, so that a removal shifts only items already checked.
        for (var i = itemPool.Count - 1; i >= 0; i--)
        {
            if (Exists(itemPool[i]))
                continue;
            itemPool.RemoveAt(i);
            if (i < AliveObjects)
                AliveObjects--;
        }
    }

    void ThrowIfDisposed() => ObjectDisposedException.ThrowIf(disposedValue, this);
}
