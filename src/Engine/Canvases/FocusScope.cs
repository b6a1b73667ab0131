namespace Korvu.Engine.Canvases;

/// <summary>
/// While this component is active, only its object and the children of this object receive keyboard input. Popups use
/// it, so that keys do not reach the screen behind them. If several scopes are active, the latest one counts.
/// </summary>
public sealed class FocusScope : Component
{
    /// <summary>Whether an object may react to the keyboard at the moment.</summary>
    public static bool AllowsKeyboard(SceneObject target)
    {
        var scopes = target.Scene.World.Pointer.FocusScopes;
        return scopes.Count == 0 || target.IsWithin(scopes[^1].Object);
    }

    protected override void OnEnable() => World.Pointer.FocusScopes.Add(this);

    protected override void OnDisable() => World.Pointer.FocusScopes.Remove(this);
}
