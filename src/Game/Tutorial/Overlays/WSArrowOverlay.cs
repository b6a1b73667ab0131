using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.Environment;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// An arrow through the arena from one thing to another. A paw runs along it, as the player's finger is to do.
/// </summary>
public sealed class WSArrowOverlay : Overlay
{
    const int LINE_SEGMENTS = 20;
    const string ALPHA_PROPERTY = "_OpacityPercent";
    const float Rhythm = 1.6f, Clearance = 0.1f;

    public LineRenderer lineRenderer = null!;
    public SceneObject arrowHead = null!;
    public MeshRenderer arrowHeadRenderer = null!;

    /// <summary>How high it rises on its way.</summary>
    public float splineHeight = 0.5f;
    public float fadeDuration = 0.2f;

    MeshRenderer paw = null!;

    /// <summary>Sees the arrow alone, above the dark that the lamps leave.</summary>
    Camera eye = null!;
    float time;

    internal Vector3 From { get; private set; }

    internal Vector3 To { get; private set; }

    /// <summary>Where the arrow itself begins and ends.</summary>
    internal (Vector3 Start, Vector3 End) Path { get; private set; }

    /// <summary>Whether the player is looking at something else.</summary>
    internal bool IsAside { set => eye.Object.SetActive(!value); }

    public static Template Template { get; } = new("World Arrow", root =>
    {
        var head = BattleTemplates.ArrowHead.Instantiate(root);
        var paw = new SceneObject("Paw", root);
        var eye = new SceneObject("Eye", root)
            .Add<Camera>(camera => (camera.Background, camera.Mask, camera.Depth) =
                (Background.EarlierCameras, 1u << Layers.Lesson, 30));
        root.Add<WSArrowOverlay>(arrow =>
        {
            (arrow.arrowHead, arrow.arrowHeadRenderer) =
                (head, head.GetInChildren<MeshRenderer>(includeInactive: true)!);
            arrow.lineRenderer = root.Add<LineRenderer>(BattleTemplates.StyleArrow);
            // It comes from the side: below a fighter stand his numbers.
            arrow.paw = new SceneObject("Picture", paw)
            {
                LocalScale = new(1, 1, 1.7f), LocalPosition = new(1.2f, 0.1f, -0.27f), LocalAngles = new(0, -68, 0),
            }.Add<MeshRenderer>(static renderer => (renderer.Mesh, renderer.Order) = (Shapes.Plane(), DrawingOrder.Arrow + 2));
            arrow.paw.Material = new("Paw", Shader.Unlit) { MainTexture = PawPicture, Blend = Blend.Transparent };
            arrow.eye = eye;
        });
        root.SetLayer(Layers.Lesson);
    });

    static Texture PawPicture { get; } = Texture.Paint("Paw", 198, 298, static canvas =>
    {
        // It comes from below.
        canvas.RotateDegrees(180, 99, 149);
        new PointingPaw().Paint(canvas, Skia.Rect(24, 24, PointingPaw.Size.X, PointingPaw.Size.Y));
    });

    public void SetArrowPositions(Vector3 _origin, Vector3 _end)
    {
        (From, To, time) = (_origin, _end, 0);
        (_origin, _end) = Path = AvoidFaces(_origin, _end);
        if (EnvironmentManager.Instance?.environmentCamera is { } arena)
        {
            (eye.FieldOfView, eye.Near, eye.Far) = (arena.FieldOfView, arena.Near, arena.Far);
            (eye.Object.Position, eye.Object.Rotation) = (arena.Object.Position, arena.Object.Rotation);
        }
        lineRenderer.Count = LINE_SEGMENTS;
        var center = CalculateCircleCenter(_origin, _end);
        for (var i = 0; i < LINE_SEGMENTS; i++)
            lineRenderer[i] = i == 0 ? _end : i == LINE_SEGMENTS - 1 ? _origin
                : center is { } middle ? middle + Between(_end - middle, _origin - middle, i / (float)LINE_SEGMENTS)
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
        time = (time + Time.Delta) % Rhythm;
        var part = Math.Clamp(time / Rhythm * 1.4f, 0, 1);
        paw.Object.Parent!.Position = Vector3.Lerp(Path.Start, Path.End, part * part * (3 - 2 * part));
    }

    /// <summary>
    /// Keeps the arrow off the faces: between two fighters it runs from edge to edge, and to somebody straight ahead it
    /// passes on the right. Neither end moves by more than a quarter of the way, so that a short arrow points forwards.
    /// </summary>
    static (Vector3 Start, Vector3 End) AvoidFaces(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var length = way.Length();
        if (length == 0)
            return (from, to);
        var across = MathF.Abs(way.X) / length;
        var (aside, along) = (Vector3.UnitX * (1 - across), way / length * across * 0.8f);
        return (from + Shorten(aside * 1.2f + along), to + Shorten(aside - along));

        Vector3 Shorten(Vector3 move) => move * MathF.Min(1, length / 4 / MathF.Max(move.Length(), float.Epsilon));
    }

    /// <summary>
    /// The middle of the circle through both ends and the top of the arc, or none where the way has no length or goes
    /// straight up.
    /// </summary>
    Vector3? CalculateCircleCenter(Vector3 origin, Vector3 end)
    {
        var way = end - origin;
        var half = way.Length() / 2;
        var side = Vector3.Cross(way, -Vector3.UnitY);
        if (half < 1e-4f || side.Length() < 1e-4f)
            return null;
        var lift = Vector3.Normalize(Vector3.Cross(way, side));
        var height = MathF.Min(splineHeight, MathF.Max(half - Clearance, float.Epsilon));
        // The radius follows from the chord and the height of its arc.
        var radius = (half * half + height * height) / (2 * height);
        return float.IsFinite(radius) ? (origin + end) / 2 + lift * (height - radius) : null;
    }

    Tween Fade(float opacity)
    {
        var before = lineRenderer.Material.Get(ALPHA_PROPERTY, Vector4.One).X;
        return Tween.Of(Object, fadeDuration, amount => SetOpacity(before + (opacity - before) * amount));
    }

    void SetOpacity(float opacity)
    {
        foreach (var material in (ReadOnlySpan<Material>)[lineRenderer.Material,
            arrowHeadRenderer.Material!, paw.Material!])
            material.Set(ALPHA_PROPERTY, opacity);
    }

    /// <summary>Along the shorter arc between two points of one ball.</summary>
    static Vector3 Between(Vector3 a, Vector3 b, float amount)
    {
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / (a.Length() * b.Length()), -1, 1));
        return angle < 1e-4f ? Vector3.Lerp(a, b, amount)
            : (a * MathF.Sin((1 - amount) * angle) + b * MathF.Sin(amount * angle)) / MathF.Sin(angle);
    }
}
