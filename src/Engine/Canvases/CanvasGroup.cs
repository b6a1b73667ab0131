namespace Korvu.Engine.Canvases;

/// <summary>Sets the opacity of its object and all descendants, and whether they react to input.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Whether the group fades as a single picture, in which front elements keep hiding those behind them. This takes
    /// twice as long to draw, so only animations that fade the group turn it on.
    /// </summary>
    public bool FadesAsOne { get; set; }

    /// <summary>Whether the widgets in the group react to input. Disabled widgets still block the pointer.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>
    /// Whether the group blocks the pointer. Otherwise the pointer reaches the objects behind the group.
    /// </summary>
    public bool BlocksRaycasts { get; set; } = true;

    /// <summary>Whether all groups around this object allow interaction. Invisible groups do not.</summary>
    public static bool AllowsInteraction(SceneObject target)
    {
        for (var node = target; node is not null; node = node.Parent)
            if (node.Get<CanvasGroup>() is { Enabled: true } group && (!group.IsInteractable || group.Alpha <= 0))
                return false;
        return true;
    }
}
