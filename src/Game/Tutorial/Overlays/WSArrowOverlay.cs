using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.Environment;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// An arrow from one object in the arena to another. A paw moves along the arrow, to show the player how to drag. WS
/// stands for world space.
/// </summary>
public sealed class WSArrowOverlay : Overlay
{
    const int LINE_SEGMENTS = 20;
    const string ALPHA_PROPERTY = "_OpacityPercent";
    const float PawCycleSeconds = 1.6f, SemicircleMargin = 0.1f;

    public LineRenderer lineRenderer = null!;
    public SceneObject arrowHead = null!;
    public MeshRenderer arrowHeadRenderer = null!;

    /// <summary>The height of the arrow's arc.</summary>
    public float splineHeight = 0.5f;
    public float fadeDuration = 0.2f;

    MeshRenderer pawRenderer = null!;

    /// <summary>Draws only the arrow, above the darkened screen.</summary>
    Camera arrowCamera = null!;
    float time;

    internal Vector3 From { get; private set; }

    internal Vector3 To { get; private set; }

    /// <summary>The ends of the visible arrow. They are beside the faces of the fighters, not on them.</summary>
    internal (Vector3 Start, Vector3 End) Path { get; private set; }

    /// <summary>Hides the arrow while the menu or an enlarged card covers the table.</summary>
    internal bool IsTableCovered { set => arrowCamera.Object.SetActive(!value); }

    public static Template Template { get; } = new("World Arrow", root =>
    {
        var head = BattleTemplates.ArrowHead.Instantiate(root);
        var paw = new SceneObject("Paw", root);
        var arrowCamera = new SceneObject("Eye", root)
            .Add<Camera>(camera => (camera.Background, camera.LayerMask, camera.RenderOrder) =
                (Background.EarlierCameras, 1u << Layers.Tutorial, 30));
        root.Add<WSArrowOverlay>(arrow =>
        {
            (arrow.arrowHead, arrow.arrowHeadRenderer) =
                (head, head.GetInChildren<MeshRenderer>(includeInactive: true)!);
            arrow.lineRenderer = root.Add<LineRenderer>(BattleTemplates.StyleArrow);
            // The paw comes from the side. From below, its arm would cover the numbers of a fighter.
            arrow.pawRenderer = new SceneObject("Picture", paw)
            {
                LocalScale = new(1, 1, 1.7f), LocalPosition = new(1.2f, 0.1f, -0.27f), LocalAngles = new(0, -68, 0),
            }.Add<MeshRenderer>(static renderer => (renderer.Mesh, renderer.Order) =
                (Shapes.Plane(), DrawingOrder.Arrow + 2));
            arrow.pawRenderer.Material = new("Paw", Shader.Unlit)
            {
                MainTexture = PawPicture, Blend = SurfaceBlend.Transparent,
            };
            arrow.arrowCamera = arrowCamera;
        });
        root.SetLayer(Layers.Tutorial);
    });

    static Texture PawPicture { get; } = Texture.Paint("Paw", 198, 298, static canvas =>
    {
        // Turns the picture upside down, so that the paw points up.
        canvas.RotateDegrees(180, 99, 149);
        new PointingPaw().Paint(canvas, Skia.Rect(24, 24, PointingPaw.Size.X, PointingPaw.Size.Y));
    });

    public void SetArrowPositions(Vector3 _origin, Vector3 _end)
    {
        (From, To, time) = (_origin, _end, 0);
        (_origin, _end) = Path = AvoidFaces(_origin, _end);
        if (EnvironmentManager.Instance?.environmentCamera is { } arenaCamera)
        {
            (arrowCamera.FieldOfView, arrowCamera.NearPlane, arrowCamera.FarPlane) =
                (arenaCamera.FieldOfView, arenaCamera.NearPlane, arenaCamera.FarPlane);
            (arrowCamera.Object.Position, arrowCamera.Object.Rotation) =
                (arenaCamera.Object.Position, arenaCamera.Object.Rotation);
        }
        lineRenderer.Count = LINE_SEGMENTS;
        var center = CalculateCircleCenter(_origin, _end);
        for (var i = 0; i < LINE_SEGMENTS; i++)
            lineRenderer[i] = i == 0 ? _end : i == LINE_SEGMENTS - 1 ? _origin
                : center is { } middle ? middle
                    + InterpolateOnSphere(_end - middle, _origin - middle, i / (float)LINE_SEGMENTS)
                : Vector3.Lerp(_end, _origin, i / (float)LINE_SEGMENTS);
        arrowHead.Position = _end;
        arrowHead.LookAt(_end + (_end - lineRenderer[1]));
    }

    public override void FadeAndContine() => Fade(0).Then(InvokeContinue);

    public override void FadeOutOverlay() => Fade(0);

    public override void FadeInOverlay() => Fade(1);

    public override void HideOverlay() => SetOpacity(0);

    protected override void Update()
    {
        time = (time + Time.Delta) % PawCycleSeconds;
        var progress = Math.Clamp(time / PawCycleSeconds * 1.4f, 0, 1);
        pawRenderer.Object.Parent!.Position =
            Vector3.Lerp(Path.Start, Path.End, progress * progress * (3 - 2 * progress));
    }

    /// <summary>
    /// Moves both ends of an arrow away from the faces of the fighters. A sideways arrow becomes shorter, and an arrow
    /// straight ahead moves to the right. Each end moves by at most a quarter of the arrow's length.
    /// </summary>
    static (Vector3 Start, Vector3 End) AvoidFaces(Vector3 from, Vector3 to)
    {
        var path = to - from;
        var length = path.Length();
        if (length == 0)
            return (from, to);
        var sideways = MathF.Abs(path.X) / length;
        var (sideShift, lengthShift) = (Vector3.UnitX * (1 - sideways), path / length * sideways * 0.8f);
        return (from + Limit(sideShift * 1.2f + lengthShift), to + Limit(sideShift - lengthShift));

        Vector3 Limit(Vector3 shift) => shift * MathF.Min(1, length / 4 / MathF.Max(shift.Length(), float.Epsilon));
    }

    /// <summary>
    /// Returns the centre of the circle through both ends and the top of the arc. Returns null if both ends are at the
    /// same position or one is directly above the other.
    /// </summary>
    Vector3? CalculateCircleCenter(Vector3 origin, Vector3 end)
    {
        var chord = end - origin;
        var halfChord = chord.Length() / 2;
        var side = Vector3.Cross(chord, -Vector3.UnitY);
        if (halfChord < 1e-4f || side.Length() < 1e-4f)
            return null;
        var arcDirection = Vector3.Normalize(Vector3.Cross(chord, side));
        // The arc stays flatter than a semicircle.
        var height = MathF.Min(splineHeight, MathF.Max(halfChord - SemicircleMargin, float.Epsilon));
        var radius = (halfChord * halfChord + height * height) / (2 * height);
        return float.IsFinite(radius) ? (origin + end) / 2 + arcDirection * (height - radius) : null;
    }

    Tween Fade(float opacity)
    {
        var before = lineRenderer.Material.Get(ALPHA_PROPERTY, Vector4.One).X;
        return Tween.Start(Object, fadeDuration, amount => SetOpacity(before + (opacity - before) * amount));
    }

    void SetOpacity(float opacity)
    {
        foreach (var material in (ReadOnlySpan<Material>)[lineRenderer.Material,
            arrowHeadRenderer.Material!, pawRenderer.Material!])
            material.Set(ALPHA_PROPERTY, opacity);
    }

    /// <summary>Interpolates along the shorter arc between two points on a sphere.</summary>
    static Vector3 InterpolateOnSphere(Vector3 a, Vector3 b, float amount)
    {
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / (a.Length() * b.Length()), -1, 1));
        return angle < 1e-4f ? Vector3.Lerp(a, b, amount)
            : (a * MathF.Sin((1 - amount) * angle) + b * MathF.Sin(amount * angle)) / MathF.Sin(angle);
    }
}
