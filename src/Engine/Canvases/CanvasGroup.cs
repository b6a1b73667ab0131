namespace Korvu.Engine.Canvases;

/// <summary>Fades and blocks everything from its object down.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Whether what the group shows fades as one picture, at the price of drawing it twice. Otherwise each part fades
    /// by itself, and what lies behind another one shines through. Every fade that takes time turns it on.
    /// </summary>
    public bool FadesAsOne { get; set; }

    /// <summary>Whether widgets in the group answer the player. They still stop the pointer.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the pointer stops at the group; else it reaches what lies behind.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    /// <summary>Whether no group from this object up forbids an answer.</summary>
    public static bool Allows(SceneObject target)
    {
        for (var at = target; at is not null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Enabled: true, Interactable: false })
                return false;
        return true;
    }
}
