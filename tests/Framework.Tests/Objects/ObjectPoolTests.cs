using Korvu.Engine.Scenes;
using Quorvell.Objects;

namespace Korvu.Framework.Tests.Objects;

public sealed class ObjectPoolTests : IDisposable
{
    readonly World world = new();

    /// <summary>"+A" means that item A was activated, "-A" deactivated, and "xA" destroyed.</summary>
    readonly List<string> log = [];

    readonly ObjectPool<string> pool;
    int createdCount;

    public ObjectPoolTests() => pool = new ObjectPool<string>(
        () => $"{(char)('A' + createdCount++)}", item => log.Add("+" + item), item => log.Add("-" + item),
        item => log.Add("x" + item));

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_last_active_item_takes_the_place_of_a_returned_item()
    {
        pool.BatchSetAlive(3);
        var first = pool[0];
        Assert.True(pool.ReturnItem(first));
        Assert.False(pool.ReturnItem(first));
        Assert.Equal(["C", "B"], pool);
        Assert.True(pool.GetNextItem(out var next));
        Assert.Same(first, next);
        Assert.Equal("+A +B +C -A +A", string.Join(' ', log));
        Assert.True(pool.ReturnItems(item => item != "B"));
        Assert.Equal(["B"], pool);
    }

    [Fact]
    public void A_full_pool_provides_no_item_until_one_is_returned()
    {
        pool.PoolLimit = 1;
        Assert.True(pool.GetNextItem(out var first));
        bool canActivateItem = pool;
        Assert.False(canActivateItem);
        Assert.False(pool.GetNextItem(out _));
        Assert.False(pool.BatchSetAlive(2));
        pool.ReturnItem(first);
        Assert.True(pool.GetNextItem(out _));
        Assert.Equal(1, createdCount);
    }

    [Fact]
    public void Disposing_the_pool_destroys_every_item()
    {
        pool.BatchSetAlive(2);
        pool.BatchSetAlive(1);
        log.Clear();
        pool.Dispose();
        pool.Dispose();
        Assert.Equal("-A xA xB", string.Join(' ', log));
        Assert.Throws<ObjectDisposedException>(() => pool.GetNextItem(out _));
    }

    [Fact]
    public void A_pool_of_components_activates_their_objects_and_replaces_destroyed_ones()
    {
        var componentPool = ObjectPool.CreateComponentPool<PooledComponent>(
            new Template("item", item => item.Add<PooledComponent>()), _poolLimit: 1);
        componentPool.GetNextItem(out var first);
        componentPool.ReturnItem(first!);
        Assert.False(first!.Object.IsActive);
        componentPool.GetNextItem(out _);
        Assert.True(first.Object.IsActive);
        first.Object.DestroyNow();
        Assert.True(componentPool.GetNextItem(out var second));
        Assert.NotSame(first, second);
    }

    sealed class PooledComponent : Component;
}
