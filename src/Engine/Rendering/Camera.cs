/*
 * Converts between world, viewport and screen positions and supplies the matrices for drawing.
 * Everything is computed on demand from the object's pose and the current target, so changes take
 * effect at once and nothing needs refreshing. While enabled, the camera is registered in the
 * stage's list. Render draws it by hand into its texture.
 */
namespace Korvu.Engine.Rendering;

/// <summary>
/// Viewport coordinates go from (0, 0) at the lower left to (1, 1) at the upper right. Screen coordinates are in
/// pixels from the lower left. In both, z is the distance from the camera, measured in its viewing direction.
/// </summary>
public sealed class Camera : Component
{
    public bool IsOrthographic { get; set; }

    /// <summary>The vertical angle of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Half of the visible height of an orthographic camera.</summary>
    public float OrthographicSize { get; set; } = 5;

    public float NearPlane { get; set; } = 0.1f;

    public float FarPlane { get; set; } = 100;

    public float RenderOrder { get; set; }

    public uint LayerMask { get; set; } = uint.MaxValue;

    public Background Background { get; set; }

    public Color TopColor { get; set; } = Color.Black;

    public Color BottomColor { get; set; } = Color.Black;

    public Lighting Lighting { get; set; } = new();

    public RenderTexture? Target { get; set; }

    /// <summary>
    /// Taken from the texture if there is one, otherwise from the screen, so changing Target also
    /// changes the projection.
    /// </summary>
    public float Aspect => Target is { } texture ? (float)texture.Width / texture.Height : World.Screen.Aspect;

    Vector2 TargetSize => Target is { } texture ? new Vector2(texture.Width, texture.Height) : World.Screen.Size;

    /// <summary>
    /// Owned by the camera, which disposes of it when disabled.
    /// </summary>
    internal StaticObjectsPicture? StaticObjectsCache { get; set; }

    internal Matrix4x4 View
    {
        get
        {
            // Only rotation and position count; the object's scale does not affect the view.
            var pose = Matrix4x4.CreateFromQuaternion(Object.Rotation) * Matrix4x4.CreateTranslation(Object.Position);
            Matrix4x4.Invert(pose, out var view);
            return view;
        }
    }

    /// <summary>
    /// Unlike in the projections of <see cref="Matrix4x4"/>, positive z points forwards, and depths go from -1 to 1.
    /// </summary>
    internal Matrix4x4 Projection
    {
        get
        {
            var depthRange = FarPlane - NearPlane;
            if (IsOrthographic)
                return new Matrix4x4(
                    1 / (OrthographicSize * Aspect), 0, 0, 0,
                    0, 1 / OrthographicSize, 0, 0,
                    0, 0, 2 / depthRange, 0,
                    0, 0, -(FarPlane + NearPlane) / depthRange, 1);
            // Dividing by 360 halves the angle while converting it to radians. For 60 degrees, the
            // tangent of 30 degrees is 0.577 and the scale 1.732.
            var scale = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            return new Matrix4x4(
                scale / Aspect, 0, 0, 0,
                0, scale, 0, 0,
                0, 0, (FarPlane + NearPlane) / depthRange, 1,
                0, 0, -2 * FarPlane * NearPlane / depthRange, 0);
        }
    }

    public Vector3 WorldToViewport(Vector3 point)
    {
        var pointInView = Vector3.Transform(point, View);
        var clipPoint = Vector4.Transform(pointInView, Projection);
        // In perspective, w is the distance in front of the camera and is 0 in its own plane,
        // where 0 / 0 would give NaN. Behind the camera, w is negative and x and y come out
        // mirrored, so callers should check z.
        var w = clipPoint.W == 0 ? float.Epsilon : clipPoint.W;
        return new Vector3(clipPoint.X / w * 0.5f + 0.5f, clipPoint.Y / w * 0.5f + 0.5f, pointInView.Z);
    }

    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * new Vector3(TargetSize, 1);

    public Vector3 ViewportToWorld(Vector3 point)
    {
        // Half the visible height at that distance. At 60 degrees and z = 10 it is 5.77; an
        // orthographic camera has the same height everywhere.
        var halfHeight = IsOrthographic ? OrthographicSize : point.Z * MathF.Tan(FieldOfView * MathF.PI / 360);
        var pointInView =
            new Vector3((point.X * 2 - 1) * halfHeight * Aspect, (point.Y * 2 - 1) * halfHeight, point.Z);
        return Vector3.Transform(pointInView, Object.Rotation) + Object.Position;
    }

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(TargetSize, 1));

    public Ray ScreenToRay(Vector2 point) => ViewportToRay(point / TargetSize);

    public Ray ViewportToRay(Vector2 point)
    {
        // Joins two points at the same viewport position, one unit apart in depth. This suits both
        // kinds of camera: perspective rays spread out, orthographic ones are parallel. Rays start
        // on the near plane, not at the camera.
        var origin = ViewportToWorld(new Vector3(point, NearPlane));
        return new Ray(origin, Vector3.Normalize(ViewportToWorld(new Vector3(point, NearPlane + 1)) - origin));
    }

    /// <summary>
    /// Draws immediately and counts as a frame of its own. It requires a Target and does nothing
    /// while the stage has no painter.
    /// </summary>
    public void Render()
    {
        if (Target is null)
            throw new InvalidOperationException(
                "The screen is drawn once a frame; a camera that draws by hand needs a texture.");
        if (World.Stage.Painter is not { } painter)
            return;
        World.Stage.FrameNumber++;
        World.Canvases.PrepareFrame();
        painter.Draw(this);
    }

    protected override void OnEnable() => World.Stage.Cameras.Add(this);

    protected override void OnDisable()
    {
        World.Stage.Cameras.Remove(this);
        StaticObjectsCache?.Dispose();
        StaticObjectsCache = null;
    }
}
