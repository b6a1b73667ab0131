/*
 * Creates objects by running a build action on a new root. With leaves this template unchanged and
 * returns another one, which runs the extra change after the build.
 */
namespace Korvu.Engine.Scenes;

public sealed class Template(string name, Action<SceneObject> build)
{
    public string Name { get; } = name;

    public Template With(Action<SceneObject> change) => new(Name, root =>
    {
        build(root);
        change(root);
    });

    /// <summary>No component starts before the new object and all its children are complete.</summary>
    public SceneObject Instantiate(SceneObject? parent = null, bool active = true)
    {
        var root = new SceneObject(Name + "(Clone)", parent, active: false);
        build(root);
        // If active is false, this does nothing, because the root was created inactive.
        root.SetActive(active);
        return root;
    }

    public T Instantiate<T>(SceneObject? parent = null, bool active = true) where T : class =>
        Instantiate(parent, active).GetInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"The template '{Name}' has no {typeof(T).Name}.");
}
