/*
 * Finds bones by name in a tree of scene objects, which is read once in the constructor, so later
 * additions or new names are not noticed.
 */
namespace Korvu.Engine.Rendering;

public sealed class Skeleton
{
    readonly Dictionary<string, SceneObject> bones = [];

    public Skeleton(SceneObject root)
    {
        Root = root;
        AddWithDescendants(root);
    }

    public SceneObject Root { get; }

    public SceneObject? this[string name] => bones.GetValueOrDefault(name);

    void AddWithDescendants(SceneObject bone)
    {
        // If names repeat, the first bone in depth-first order wins.
        bones.TryAdd(bone.Name, bone);
        foreach (var child in bone.Children)
            AddWithDescendants(child);
    }
}
