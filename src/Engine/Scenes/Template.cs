namespace Korvu.Engine.Scenes;

/// <summary>
/// An object tree that can be made again and again. The tree is built and wired while switched off,
/// so that no hook sees a half-built one.
/// </summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string Name { get; } = name;

    /// <summary>A template of the same tree, with something more in it.</summary>
    public Template With(Action<SceneObject> more) => new(Name, root =>
    {
        build(root);
        more(root);
    });

    /// <summary>Makes a copy; made inactive, it runs no hook before it is first activated.</summary>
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
