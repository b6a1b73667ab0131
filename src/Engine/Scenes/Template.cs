namespace Korvu.Engine.Scenes;

/// <summary>Creates equal objects, together with their children and components.</summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string Name { get; } = name;

    /// <summary>Returns a template that builds the same object and then changes it.</summary>
    public Template With(Action<SceneObject> change) => new(Name, root =>
    {
        build(root);
        change(root);
    });

    /// <summary>
    /// Creates an object and its children. No component starts before all objects are complete.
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
