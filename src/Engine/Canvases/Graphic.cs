namespace Korvu.Engine.Canvases;

/// <summary>Something visible on a canvas. It fills the rectangle of its object.</summary>
public abstract class Graphic : Component
{
    RectTransform? rectTransform;

    public RectTransform RectTransform => rectTransform ??= RectTransform.Of(Object);

    public virtual Color Color { get; set; } = Color.White;

    /// <summary>Whether the graphic blocks the pointer.</summary>
    public bool IsRaycastTarget { get; set; }

    /// <summary>
    /// The size that shows the whole graphic. A text continues on a new line at <paramref name="maxWidth"/>.
    /// </summary>
    public virtual Vector2 GetPreferredSize(float maxWidth) => Vector2.Zero;

    /// <summary>
    /// Adds the quads of this graphic to the canvas. Called in every frame, so it must be fast and must not allocate.
    /// </summary>
    protected internal abstract void Draw(QuadBatcher quads);
}
