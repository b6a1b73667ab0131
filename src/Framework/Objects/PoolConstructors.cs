/*
 * Turns settings into an ObjectPool. The public CreatePool builds the function that makes an item
 * and hands it to the protected overload, where a subclass adds how items are switched and
 * destroyed. That function calls back into the subclass's Instantiate. Components are switched
 * through their scene object, scene objects directly.
 */
namespace Quorvell.Objects;

/// <summary>Settings for an object pool. Currently unused.</summary>
public abstract class PoolConstructor<T> where T : class
{
    public Template? prefab;
    public SceneObject? parent;

    public int poolSizeLimit = -1;

    public SceneObject[]? persistentLastSiblings;

    public bool IsValid => prefab is not null;

    public static implicit operator bool(PoolConstructor<T>? _settings) => _settings is { IsValid: true };

    /// <summary>
    /// The limit is read now, but prefab, parent and siblings are read whenever an item is created,
    /// so a missing prefab throws only then.
    /// </summary>
    public ObjectPool<T> CreatePool(Action<T>? _onInstantiated = null) => CreatePool(() =>
    {
        var item = Instantiate(prefab ?? throw new InvalidOperationException("A pool needs a template."));
        // Repeated for each new item, in array order, to put these siblings behind it again.
        foreach (var sibling in persistentLastSiblings ?? [])
            if (sibling.IsAlive())
                sibling.SiblingIndex = int.MaxValue;
        _onInstantiated?.Invoke(item);
        return item;
    });

    protected abstract T Instantiate(Template template);

    protected abstract ObjectPool<T> CreatePool(Func<T> create);
}

public sealed class ComponentPoolConstructor<T> : PoolConstructor<T> where T : Component
{
    protected override T Instantiate(Template template) => template.Instantiate<T>(parent);

    protected override ObjectPool<T> CreatePool(Func<T> create) =>
        ObjectPool.CreateComponentPool(create, poolSizeLimit);
}

public sealed class GameObjectPoolConstructor : PoolConstructor<SceneObject>
{
    protected override SceneObject Instantiate(Template template) => template.Instantiate(parent);

    protected override ObjectPool<SceneObject> CreatePool(Func<SceneObject> create) =>
        new(create, item => item.SetActive(true), item => item.SetActive(false), item => item.Destroy(), poolSizeLimit);
}
