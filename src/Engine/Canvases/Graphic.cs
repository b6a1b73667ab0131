namespace Korvu.Engine.Canvases;

/// <summary>Something to see on a canvas. It fills the rectangle of its object.</summary>
public abstract class Graphic : Component
{
    RectTransform? rectTransform;

    public RectTransform RectTransform => rectTransform ??= RectTransform.Of(Object);

    public virtual Color Color { get; set; } = Color.White;

    /// <summary>Whether the pointer stops here.</summary>
    public bool RaycastTarget { get; set; }

    /// <summary>The size at which it looks as meant when it may be this wide.</summary>
    public virtual Vector2 SizeFor(float width) => Vector2.Zero;

    /// <summary>Adds its quads, once a frame; so it must be quick and allocate nothing.</summary>
    protected internal abstract void Draw(QuadBatcher quads);
}
