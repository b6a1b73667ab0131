namespace Korvu.Engine.Canvases;

/// <summary>Sets the opacity of its object and all descendants, and whether they react to input.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Whether the group fades as a single picture, in which front elements hide those behind them. Use this only
    /// while the group fades, because drawing takes twice as long.
    /// </summary>
    public bool FadesAsOne { get; set; }

    /// <summary>If this is false, the widgets in the group ignore input, but still block the pointer.</summary>
    public bool IsInteractable { get; set; } = true;

    public bool BlocksRaycasts { get; set; } = true;

    public static bool AllowsInteraction(SceneObject target)
    {
        for (var node = target; node is not null; node = node.Parent)
            if (node.Get<CanvasGroup>() is { Enabled: true } group && (!group.IsInteractable || group.Alpha <= 0))
                return false;
        return true;
    }
}
