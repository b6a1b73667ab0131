using Quorvell.Singleton;

namespace Korvu.FX;

/// <summary>Shows effects by name. Copies are reused, so that nothing is created or destroyed during a match.</summary>
public sealed class FXService : MonoSingleton<FXService>, IServiceStandard
{
    public List<FXPool> pools = FXTemplates.Pools;

    readonly Dictionary<string, int> fxDict = [];

    public void InitEssentials()
    {
        for (var i = 0; i < pools.Count; i++)
            fxDict.Add(pools[i].fXType, i);
        Object.SetActive(true);
    }

    public void InitFinal() { }

    /// <summary>Shows an effect and returns its object, or null if the name is unknown.</summary>
    /// <param name="_transform">The object that the effect is attached to. If null, the previous parent is
    /// kept.</param>
    /// <param name="_aliveTime">The duration in seconds, or -1 if the effect ends by itself.</param>
    public SceneObject? EmitFX(string _fxType, Vector3 _position, SceneObject? _transform, Quaternion? _rotation,
        float _aliveTime, Vector3? _followOffset = null)
    {
        if (!fxDict.TryGetValue(_fxType, out var index))
            return null;
        var pool = pools[index];
        pool.currentIndex = (pool.currentIndex + 1) % pool.objects.Length;
        ref var slot = ref pool.objects[pool.currentIndex];
        if (slot?.gameObj.IsAlive() != true)
            slot = MakeFX(pool, pool.currentIndex);
        var item = slot.gameObj;
        // If the previous parent is inactive, the effect would be invisible.
        if (_transform is null && item.Parent != Object && item.Parent is not { IsActive: true })
            item.SetParent(Object);
        item.Position = _position;
        if (_rotation is { } rotation)
            item.Rotation = rotation;
        if (_transform is not null)
            item.SetParent(_transform);
        slot.fxTransformFollow.SetTarget(_transform, _followOffset);
        if (_aliveTime != -1)
        {
            slot.disableRoutine?.Stop();
            slot.disableRoutine = StartRoutine(DisableFX(item, _aliveTime));
        }
        item.SetActive(false);
        item.SetActive(true);
        return item;
    }

    FXPoolObject MakeFX(FXPool _fxPool, int place)
    {
        var item = _fxPool.Template.Instantiate(Object, active: false);
        var made = new FXPoolObject(item, item.Add<FxTransformFollow>());
        // Otherwise the reference to the fighter would keep the whole match in memory.
        made.fxTransformFollow.OnGone = () =>
        {
            if (_fxPool.objects[place] == made)
                _fxPool.objects[place] = null;
        };
        return made;
    }

    static IEnumerator DisableFX(SceneObject item, float seconds)
    {
        yield return Wait.Seconds(seconds);
        item.OrNull()?.SetActive(false);
    }
}
