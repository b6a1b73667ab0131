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

    /// <summary>The objects without a parent.</summary>
    public List<SceneObject> Roots { get; } = [];

    internal void Unload()
    {
        IsLoaded = false;
        while (Roots.Count > 0)
            Roots[^1].DestroyNow();
    }
}
