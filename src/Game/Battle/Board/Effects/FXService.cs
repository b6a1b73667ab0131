using Quorvell.Singleton;

namespace Korvu.FX;

/// <summary>Shows visual effects by name.</summary>
public sealed class FXService : MonoSingleton<FXService>, IServiceStandard
{
    public List<FXPool> pools = FXTemplates.Pools;

    readonly Dictionary<string, int> fxDict = [];

    public void InitEssentials()
    {
        for (var i = 0; i < pools.Count; i++)
            fxDict.Add(pools[i].fXType, i);
        this.Object.SetActive(true);
    }

    public void InitFinal() { }

    /// <param name="_transform">The object that the effect moves with, or null.</param>
    /// <param name="_aliveTime">The duration in seconds, or -1 if the effect ends by itself.</param>
    public SceneObject? EmitFX(string _fxType, Vector3 _position, SceneObject? _transform, Quaternion? _rotation,
        float _aliveTime, Vector3? _followOffset = null)
    {
        if (!fxDict.TryGetValue(_fxType, out var poolIndex))
            return null;
        var pool = pools[poolIndex];
        pool.currentIndex = (pool.currentIndex + 1) % pool.objects.Length;
        ref var slot = ref pool.objects[pool.currentIndex];
        if (slot?.gameObj.IsAlive() != true)
            slot = MakeFX(pool, pool.currentIndex);
        var effect = slot.gameObj;
        // An inactive parent from the effect's last use would hide the effect.
        if (_transform is null && effect.Parent != this.Object && effect.Parent is not { IsActive: true })
            effect.SetParent(this.Object);
        effect.Position = _position;
        if (_rotation is { } rotation)
            effect.Rotation = rotation;
        if (_transform is not null)
            effect.SetParent(_transform);
        slot.fxTransformFollow.SetTarget(_transform, _followOffset);
        if (_aliveTime != -1)
        {
            slot.disableRoutine?.Stop();
            slot.disableRoutine = StartRoutine(DisableFX(effect, _aliveTime));
        }
        effect.SetActive(false);
        effect.SetActive(true);
        return effect;
    }

    FXPoolObject MakeFX(FXPool pool, int objectIndex)
    {
        var effect = pool.Template.Instantiate(this.Object, active: false);
        var poolObject = new FXPoolObject(effect, effect.Add<FxTransformFollow>());
        // If a destroyed effect stayed in the pool, its reference to a fighter would keep the whole match in memory.
        poolObject.fxTransformFollow.OnDestroyed = () =>
        {
            if (pool.objects[objectIndex] == poolObject)
                pool.objects[objectIndex] = null;
        };
        return poolObject;
    }

    static IEnumerator DisableFX(SceneObject effect, float seconds)
    {
        yield return Wait.Seconds(seconds);
        effect.NullIfDestroyed()?.SetActive(false);
    }
}
