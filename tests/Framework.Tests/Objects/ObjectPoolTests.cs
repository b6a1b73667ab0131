/*
 * Checks ObjectPool with plain strings and with components of scene objects. The string pool
 * creates the items "A", "B", "C" in turn, and its callbacks write to the log: "+" for enabled,
 * "-" for disabled, "x" for destroyed. Tests activate items with BatchSetAlive or GetNextItem,
 * give them back, and compare the active items or the log. The component pool is limited to one
 * item, so that a second request shows whether the item was reused or replaced.
 */
using Korvu.Engine.Scenes;
using Quorvell.Objects;

namespace Korvu.Framework.Tests.Objects;

public sealed class ObjectPoolTests : IDisposable
{
    readonly World world = new();
    readonly List<string> log = [];
    readonly ObjectPool<string> pool;
    int createdCount;

    public ObjectPoolTests() => pool = new ObjectPool<string>(
        _onCreate: () => $"{(char)('A' + createdCount++)}",
        _onEnabled: item => log.Add("+" + item),
        _onDisabled: item => log.Add("-" + item),
        _onDestroy: item => log.Add("x" + item));

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_last_active_item_takes_the_place_of_a_returned_item()
    {
        pool.BatchSetAlive(3);
        pool.ReturnItem(pool[0]);
        // The active items were A B C. C fills the gap left by A, so the order is not kept, and an
        // index into the pool may mean another item after a return.
        Assert.Equal(["C", "B"], pool);
    }

    [Fact]
    public void An_item_cannot_be_returned_twice()
    {
        pool.BatchSetAlive(3);
        var item = pool[0];
        Assert.True(pool.ReturnItem(item));
        Assert.False(pool.ReturnItem(item));
        Assert.Equal(["C", "B"], pool);
    }

    [Fact]
    public void A_returned_item_is_reused()
    {
        pool.BatchSetAlive(3);
        var returnedItem = pool[0];
        pool.ReturnItem(returnedItem);
        Assert.True(pool.GetNextItem(out var nextItem));
        Assert.Same(returnedItem, nextItem);
        // Creating an item writes nothing to the log, and a new item would show up as +D rather
        // than +A.
        Assert.Equal("+A +B +C -A +A", string.Join(' ', log));
    }

    [Fact]
    public void All_items_that_match_a_condition_are_returned()
    {
        pool.BatchSetAlive(3);
        // Returning A moves C to index 0, so that place has to be checked again, or C would stay
        // active.
        Assert.True(pool.ReturnItems(item => item != "B"));
        Assert.Equal(["B"], pool);
    }

    [Fact]
    public void A_full_pool_provides_no_item_until_one_is_returned()
    {
        pool.PoolLimit = 1;
        Assert.True(pool.GetNextItem(out var item));
        // The pool converts to bool: false means that it cannot activate another item.
        bool canActivateItem = pool;
        Assert.False(canActivateItem);
        Assert.False(pool.GetNextItem(out _));
        Assert.False(pool.BatchSetAlive(2));
        pool.ReturnItem(item);
        Assert.True(pool.GetNextItem(out _));
        // The last request got the returned item again, and the refused requests created none.
        Assert.Equal(1, createdCount);
    }

    [Fact]
    public void Disposing_the_pool_twice_destroys_every_item_once()
    {
        pool.BatchSetAlive(2);
        // Lowering the number returns B, so one item is active and one is waiting.
        pool.BatchSetAlive(1);
        log.Clear();
        pool.Dispose();
        pool.Dispose();
        // B was already disabled when it was returned, so it is only destroyed here. The second
        // Dispose adds nothing.
        Assert.Equal("-A xA xB", string.Join(' ', log));
    }

    [Fact]
    public void A_disposed_pool_provides_no_items()
    {
        pool.Dispose();
        Assert.Throws<ObjectDisposedException>(() => pool.GetNextItem(out _));
    }

    [Fact]
    public void The_object_of_a_returned_component_is_inactive_until_the_component_is_reused()
    {
        var componentPool = CreatePoolForOneComponent();
        componentPool.GetNextItem(out var component);
        componentPool.ReturnItem(component!);
        Assert.False(component!.Object.IsActive);
        componentPool.GetNextItem(out _);
        Assert.True(component.Object.IsActive);
    }

    [Fact]
    public void A_destroyed_component_is_replaced()
    {
        var componentPool = CreatePoolForOneComponent();
        componentPool.GetNextItem(out var destroyedComponent);
        destroyedComponent!.Object.DestroyNow();
        // The destroyed component must no longer count towards the limit of one, or this request
        // would fail.
        Assert.True(componentPool.GetNextItem(out var newComponent));
        Assert.NotSame(destroyedComponent, newComponent);
    }

    static ObjectPool<PooledComponent> CreatePoolForOneComponent() =>
        ObjectPool.CreateComponentPool<PooledComponent>(
            new Template("item", item => item.Add<PooledComponent>()), _poolLimit: 1);

    sealed class PooledComponent : Component;
}
