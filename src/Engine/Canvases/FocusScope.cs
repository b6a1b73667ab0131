namespace Korvu.Engine.Canvases;

/// <summary>
/// Gives the keyboard to what lies below its object, for as long as it is active: an open popup. Of several the latest
/// has it.
/// </summary>
public sealed class FocusScope : Component
{
    /// <summary>Whether an object may listen to the keyboard now.</summary>
    public static bool Allows(SceneObject target)
    {
        var scopes = target.Scene.World.Pointer.Scopes;
        return scopes.Count == 0 || target.IsWithin(scopes[^1].Object);
    }

    protected override void OnEnable() => World.Pointer.Scopes.Add(this);

    protected override void OnDisable() => World.Pointer.Scopes.Remove(this);
}
