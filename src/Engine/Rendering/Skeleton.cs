namespace Korvu.Engine.Rendering;

/// <summary>Finds the bones below an object by name. Several meshes can share a skeleton.</summary>
public sealed class Skeleton
{
    readonly Dictionary<string, SceneObject> bones = [];

    public Skeleton(SceneObject root)
    {
        Root = root;
        Collect(root);
    }

    public SceneObject Root { get; }

    /// <summary>The first bone with this name, or null.</summary>
    public SceneObject? this[string name] => bones.GetValueOrDefault(name);

    void Collect(SceneObject bone)
    {
        bones.TryAdd(bone.Name, bone);
        foreach (var child in bone.Children)
            Collect(child);
    }
}
