namespace Korvu.Engine.Rendering;

/// <summary>The bones below an object, by name. Make it once and bind many meshes to it.</summary>
public sealed class Skeleton
{
    readonly Dictionary<string, SceneObject> bones = [];

    public Skeleton(SceneObject root)
    {
        Root = root;
        Collect(root);
    }

    public SceneObject Root { get; }

    /// <summary>The bone of this name, the first one from the root; null where there is none.</summary>
    public SceneObject? this[string name] => bones.GetValueOrDefault(name);

    void Collect(SceneObject bone)
    {
        bones.TryAdd(bone.Name, bone);
        foreach (var child in bone.Children)
            Collect(child);
    }
}
