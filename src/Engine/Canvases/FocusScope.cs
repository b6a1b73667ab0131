namespace Korvu.Engine.Canvases;

/// <summary>
/// Restricts keyboard input to everything below its object while it is active, for example in a popup. If there are
/// several, the latest one counts.
/// </summary>
public sealed class FocusScope : Component
{
    /// <summary>Whether an object may react to the keyboard at the moment.</summary>
    public static bool AllowsKeyboard(SceneObject target)
    {
        var scopes = target.Scene.World.Pointer.Scopes;
        return scopes.Count == 0 || target.IsWithin(scopes[^1].Object);
    }

    protected override void OnEnable() => World.Pointer.Scopes.Add(this);

    protected override void OnDisable() => World.Pointer.Scopes.Remove(this);
}
