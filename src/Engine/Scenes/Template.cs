namespace Korvu.Engine.Scenes;

/// <summary>
/// Describes a hierarchy of objects that can be created many times. The objects are inactive until all of them are
/// complete.
/// </summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string Name { get; } = name;

    /// <summary>Returns a new template with an additional step.</summary>
    public Template With(Action<SceneObject> more) => new(Name, root =>
    {
        build(root);
        more(root);
    });

    /// <summary>
    /// Creates the objects. The methods of their components run only after the objects have been activated.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null, bool active = true)
    {
        var copy = new SceneObject(Name + "(Clone)", parent, active: false);
        build(copy);
        copy.SetActive(active);
        return copy;
    }

    public T Instantiate<T>(SceneObject? parent = null, bool active = true) where T : class =>
        Instantiate(parent, active).GetInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"The template '{Name}' has no {typeof(T).Name}.");
}
