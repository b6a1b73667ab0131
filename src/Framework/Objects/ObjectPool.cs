namespace Quorvell.Objects;

/// <summary>Creates pools of components. While a component is unused, its scene object is inactive.</summary>
public static class ObjectPool
{
    public static ObjectPool<T> CreateComponentPool<T>(Template _prefab, SceneObject? _parent = null,
        int _poolLimit = -1) where T : Component =>
        CreateComponentPool(() => _prefab.Instantiate<T>(_parent), _poolLimit);

    public static ObjectPool<T> CreateComponentPool<T>(Func<T> _onCreate, int _poolLimit = -1)
        where T : Component => new(
            _onCreate,
            static item => item.Object.SetActive(true),
            static item => item.Object.SetActive(false),
            static item => item.Object.Destroy(),
            _poolLimit);
}
