using Quorvell.Singleton;

namespace Korvu.FX;

/// <summary>Shows effects by name. It keeps their copies, so that nothing is made or destroyed while a match runs.</summary>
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

    /// <summary>Shows an effect and returns its object; none for a name that no pool has.</summary>
    /// <param name="_transform">What it stays on; without one it keeps hanging where it hung before.</param>
    /// <param name="_aliveTime">Seconds after which it is switched off; -1 lets it end by itself.</param>
    public SceneObject? EmitFX(string _fxType, Vector3 _position, SceneObject? _transform, Quaternion? _rotation, float _aliveTime, Vector3? _followOffset = null)
    {
        if (!fxDict.TryGetValue(_fxType, out var index))
            return null;
        var pool = pools[index];
        pool.currentIndex = (pool.currentIndex + 1) % pool.objects.Length;
        ref var slot = ref pool.objects[pool.currentIndex];
        if (slot?.gameObj.IsAlive() != true)
            slot = MakeFX(pool, pool.currentIndex);
        var item = slot.gameObj;
        // What hid with its last owner would stay hidden.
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
        // Through the fighter that it was on it would keep a whole match in memory.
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
        item.OrNone()?.SetActive(false);
    }
}
