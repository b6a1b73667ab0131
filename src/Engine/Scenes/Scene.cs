/*
 * Holds the root objects of one scene, through which Unload reaches all objects below them.
 */
namespace Korvu.Engine.Scenes;

/// <summary>A group of objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
    }

    public string Name { get; }

    public World World { get; }

    public bool IsLoaded { get; internal set; } = true;

    public List<SceneObject> RootObjects { get; } = [];

    internal void Unload()
    {
        IsLoaded = false;
        // DestroyNow takes the object out of RootObjects, which ends this loop.
        while (RootObjects.Count > 0)
            RootObjects[^1].DestroyNow();
    }
}
