namespace Korvu.Engine.Rendering;

/// <summary>Something visible at the position of its object, for all cameras that see its layer.</summary>
public abstract class Renderer : Component
{
    /// <summary>
    /// Transparent objects with a higher order are in front. If the order is equal, the distance decides.
    /// </summary>
    public int Order { get; set; }

    /// <summary>Whether this camera can see the object.</summary>
    internal virtual bool IsVisibleTo(Camera camera) => (camera.Mask & 1u << Object.Layer) != 0;

    /// <summary>A sphere around the shape in world coordinates.</summary>
    internal abstract (Vector3 Center, float Radius) WorldBounds { get; }

    internal abstract void Draw(Painter painter);

    /// <summary>Extends a screen area to include everything that is drawn.</summary>
    internal virtual void AddTo(ref ScreenBounds bounds)
    {
        var (center, radius) = WorldBounds;
        bounds.Add(center, radius);
    }

    /// <summary>If everything else is equal, the object that was enabled last is in front.</summary>
    internal int EnableOrder { get; private set; }

    protected override void OnEnable()
    {
        EnableOrder = World.Stage.NextEnableOrder++;
        World.Stage.Renderers.Add(this);
    }

    protected override void OnDisable() => World.Stage.Renderers.Remove(this);
}
