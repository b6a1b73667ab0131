namespace Korvu.Engine.Canvases;

/// <summary>Keeps keyboard input within its object, for example within a popup.</summary>
public sealed class FocusScope : Component
{
    public static bool AllowsKeyboard(SceneObject target)
    {
        var scopes = target.Scene.World.Pointer.FocusScopes;
        return scopes.Count == 0 || target.IsWithin(scopes[^1].Object);
    }

    protected override void OnEnable() => World.Pointer.FocusScopes.Add(this);

    protected override void OnDisable() => World.Pointer.FocusScopes.Remove(this);
}
