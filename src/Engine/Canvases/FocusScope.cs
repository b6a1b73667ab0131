namespace Korvu.Engine.Canvases;

/// <summary>
/// While this component is active, only the objects below it receive keyboard input, for example those of a popup. If
/// several scopes are active, the latest one counts.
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
