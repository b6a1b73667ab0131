namespace Korvu.Engine.Canvases;

/// <summary>Something visible on a canvas.</summary>
public abstract class Graphic : Component
{
    RectTransform? rectTransform;

    public RectTransform RectTransform => rectTransform ??= RectTransform.Of(Object);

    public virtual Color Color { get; set; } = Color.White;

    /// <summary>Whether the graphic blocks the pointer.</summary>
    public bool IsRaycastTarget { get; set; }

    public virtual Vector2 GetPreferredSize(float maxWidth) => Vector2.Zero;

    /// <summary>Called in every frame, so implementations must be fast and must not allocate memory.</summary>
    protected internal abstract void Draw(QuadBatcher quads);
}
