namespace Korvu.Engine.Rendering;

/// <summary>
/// Looks along its object's forward axis and draws what it sees to the screen or into a texture.
/// Viewport points run from (0, 0) at the lower left to (1, 1), screen points in pixels; their z is the distance before
/// the camera.
/// </summary>
public sealed class Camera : Component
{
    public bool Orthographic { get; set; }

    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float OrthographicSize { get; set; } = 5;

    public float Near { get; set; } = 0.1f;

    public float Far { get; set; } = 100;

    /// <summary>Cameras draw in ascending depth.</summary>
    public float Depth { get; set; }

    /// <summary>One bit for each layer that it sees.</summary>
    public uint Mask { get; set; } = uint.MaxValue;

    public Background Background { get; set; }

    public Color TopColor { get; set; } = Color.Black;

    public Color BottomColor { get; set; } = Color.Black;

    public Lighting Lighting { get; set; } = new();

    /// <summary>Where it draws; null for the screen.</summary>
    public RenderTexture? Target { get; set; }

    public float Aspect => Target is { } texture ? (float)texture.Width / texture.Height : World.Screen.Aspect;

    Vector2 TargetSize => Target is { } texture ? new Vector2(texture.Width, texture.Height) : World.Screen.Size;

    /// <summary>What it keeps of the things that never move.</summary>
    internal StillPicture? Still { get; set; }

    internal Matrix4x4 View
    {
        get
        {
            var pose = Matrix4x4.CreateFromQuaternion(Object.Rotation) * Matrix4x4.CreateTranslation(Object.Position);
            Matrix4x4.Invert(pose, out var view);
            return view;
        }
    }

    /// <summary>
    /// Keeps z forward, and so ends in the space of the graphics card, where depths run from -1 to 1.
    /// </summary>
    internal Matrix4x4 Projection
    {
        get
        {
            var depth = Far - Near;
            if (Orthographic)
                return new Matrix4x4(
                    1 / (OrthographicSize * Aspect), 0, 0, 0,
                    0, 1 / OrthographicSize, 0, 0,
                    0, 0, 2 / depth, 0,
                    0, 0, -(Far + Near) / depth, 1);
            var scale = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            return new Matrix4x4(
                scale / Aspect, 0, 0, 0,
                0, scale, 0, 0,
                0, 0, (Far + Near) / depth, 1,
                0, 0, -2 * Far * Near / depth, 0);
        }
    }

    public Vector3 WorldToViewport(Vector3 world)
    {
        var seen = Vector3.Transform(world, View);
        var clip = Vector4.Transform(seen, Projection);
        var w = clip.W == 0 ? float.Epsilon : clip.W;
        return new Vector3(clip.X / w * 0.5f + 0.5f, clip.Y / w * 0.5f + 0.5f, seen.Z);
    }

    public Vector3 WorldToScreen(Vector3 world) => WorldToViewport(world) * new Vector3(TargetSize, 1);

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var half = Orthographic ? OrthographicSize : point.Z * MathF.Tan(FieldOfView * MathF.PI / 360);
        var seen = new Vector3((point.X * 2 - 1) * half * Aspect, (point.Y * 2 - 1) * half, point.Z);
        return Vector3.Transform(seen, Object.Rotation) + Object.Position;
    }

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(TargetSize, 1));

    /// <summary>The line of sight through a point of the screen, from the near plane on.</summary>
    public Ray ScreenToRay(Vector2 point) => ViewportToRay(point / TargetSize);

    public Ray ViewportToRay(Vector2 point)
    {
        var origin = ViewportToWorld(new Vector3(point, Near));
        return new Ray(origin, Vector3.Normalize(ViewportToWorld(new Vector3(point, Near + 1)) - origin));
    }

    /// <summary>
    /// Draws into its texture once, now, whether the camera is enabled or not. Without a window it does nothing.
    /// </summary>
    public void Render()
    {
        if (Target is null)
            throw new InvalidOperationException("The screen is drawn once a frame; a camera that draws by hand needs a texture.");
        if (World.Stage.Painter is not { } painter)
            return;
        World.Stage.Drawings++;
        World.Canvases.Build();
        painter.Draw(this);
    }

    protected override void OnEnable() => World.Stage.Cameras.Add(this);

    protected override void OnDisable()
    {
        World.Stage.Cameras.Remove(this);
        Still?.Dispose();
        Still = null;
    }
}
