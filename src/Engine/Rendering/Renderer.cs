namespace Korvu.Engine.Rendering;

/// <summary>Something to see at the place of its object, for the cameras that see its layer.</summary>
public abstract class Renderer : Component
{
    /// <summary>
    /// Among transparent surfaces the higher one covers the lower one; within one order the nearer one does.
    /// </summary>
    public int Order { get; set; }

    /// <summary>Whether there is anything to draw for this camera.</summary>
    internal virtual bool IsFor(Camera camera) => (camera.Mask & 1u << Object.Layer) != 0;

    /// <summary>A ball around the shape, in world space.</summary>
    internal abstract (Vector3 Center, float Radius) WorldBounds { get; }

    internal abstract void Draw(Painter painter);

    /// <summary>Lets a frame reach around all that is drawn of it.</summary>
    internal virtual void Enclose(ref ScreenFrame frame)
    {
        var (center, radius) = WorldBounds;
        frame.Add(center, radius);
    }

    /// <summary>Among equals the one that was switched on last covers the others.</summary>
    internal int Turn { get; private set; }

    protected override void OnEnable()
    {
        Turn = World.Stage.NextTurn++;
        World.Stage.Renderers.Add(this);
    }

    protected override void OnDisable() => World.Stage.Renderers.Remove(this);
}
