namespace Korvu.Engine.Canvases;

/// <summary>Controls the opacity and the interactivity of everything below its object.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Whether the group fades as a single picture, which takes twice as long to draw. Otherwise each element fades
    /// separately, and elements behind others become visible. Enabled by animations that fade the group.
    /// </summary>
    public bool FadesAsOne { get; set; }

    /// <summary>Whether the widgets in the group react to input. Disabled widgets still block the pointer.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the group blocks the pointer. Otherwise the pointer reaches the things behind it.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    /// <summary>Whether all groups around this object allow interaction. An invisible group does not.</summary>
    public static bool AllowsInteraction(SceneObject target)
    {
        for (var node = target; node is not null; node = node.Parent)
            if (node.Get<CanvasGroup>() is { Enabled: true } group && (!group.Interactable || group.Alpha <= 0))
                return false;
        return true;
    }
}
