/*
 * Builds pools of components that are switched on and off through their scene object; destroying
 * an item destroys that whole scene object, not just the component.
 */
namespace Quorvell.Objects;

public static class ObjectPool
{
    public static ObjectPool<T> CreateComponentPool<T>(Template _prefab, SceneObject? _parent = null,
        int _poolLimit = -1) where T : Component =>
        CreateComponentPool(() => _prefab.Instantiate<T>(_parent), _poolLimit);

    public static ObjectPool<T> CreateComponentPool<T>(Func<T> _onCreate, int _poolLimit = -1)
        where T : Component => new(
            _onCreate,
            static component => component.Object.SetActive(true),
            static component => component.Object.SetActive(false),
            static component => component.Object.Destroy(),
            _poolLimit);
}
