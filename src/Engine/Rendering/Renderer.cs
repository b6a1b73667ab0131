/*
 * Base for components that a Painter can draw: enabling one registers it with the stage of its
 * world, and disabling removes it, so cameras find only enabled renderers there.
 */
namespace Korvu.Engine.Rendering;

public abstract class Renderer : Component
{
    /// <summary>Transparent objects with a higher order are in front, even if they are farther away.</summary>
    public int Order { get; set; }

    /// <summary>
    /// Layer 3 tests bit 3 of the mask, which is 8.
    /// </summary>
    internal virtual bool MayBeSeenBy(Camera camera) => (camera.LayerMask & 1u << Object.Layer) != 0;

    internal abstract (Vector3 Center, float Radius) WorldBoundingSphere { get; }

    internal abstract void Draw(Painter painter);

    internal virtual void AddBoundsTo(ref ScreenBounds bounds)
    {
        var (center, radius) = WorldBoundingSphere;
        bounds.AddSphere(center, radius);
    }

    internal int SequenceNumber { get; private set; }

    protected override void OnEnable()
    {
        // Enabling again assigns a new, later number.
        SequenceNumber = World.Stage.NextRendererSequenceNumber++;
        World.Stage.Renderers.Add(this);
    }

    protected override void OnDisable() => World.Stage.Renderers.Remove(this);
}
