namespace Korvu.Engine.Rendering;

/// <summary>Draws something at the position of its object.</summary>
public abstract class Renderer : Component
{
    /// <summary>
    /// Transparent objects with a higher order are in front. If the order is equal, the distance decides.
    /// </summary>
    public int Order { get; set; }

    /// <summary>Whether the camera shows the object, if it is within the view.</summary>
    internal virtual bool IsVisibleTo(Camera camera) => (camera.LayerMask & 1u << Object.Layer) != 0;

    /// <summary>A sphere around the shape in world coordinates.</summary>
    internal abstract (Vector3 Center, float Radius) WorldBounds { get; }

    internal abstract void Draw(Painter painter);

    /// <summary>Extends the bounds to include everything that this renderer draws.</summary>
    internal virtual void AddTo(ref ScreenBounds bounds)
    {
        var (center, radius) = WorldBounds;
        bounds.Add(center, radius);
    }

    /// <summary>
    /// Higher for renderers that were enabled later. If order and distance are equal, the higher one is in front.
    /// </summary>
    internal int EnableOrder { get; private set; }

    protected override void OnEnable()
    {
        EnableOrder = World.Stage.NextEnableOrder++;
        World.Stage.Renderers.Add(this);
    }

    protected override void OnDisable() => World.Stage.Renderers.Remove(this);
}
