/*
 * Draws a curved arrow between two points of the arena and moves a paw along it in a loop. The
 * template builds the arrow head, the line, the paw and a separate camera that draws only the
 * tutorial layer over the picture of earlier cameras. SetArrowPositions shifts the ends, copies
 * the arena camera's view and lays out the line, and Update then moves the paw between the shifted
 * ends. The fades change one opacity that the line, the head and the paw share.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.Environment;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// An arrow in the arena, with a paw that moves along the arrow to show the player where to drag. WS stands for world
/// space.
/// </summary>
public sealed class WSArrowOverlay : Overlay
{
    /// <summary>
    /// The number of points on the line, not of the stretches between them, of which there are 19.
    /// </summary>
    const int LINE_SEGMENTS = 20;
    const string ALPHA_PROPERTY = "_OpacityPercent";
    const float PawCycleSeconds = 1.6f;

    public LineRenderer lineRenderer = null!;
    public SceneObject arrowHead = null!;
    public MeshRenderer arrowHeadRenderer = null!;

    /// <summary>
    /// The greatest height of the arc above the straight line between its ends; short arrows get a
    /// flatter arc.
    /// </summary>
    public float splineHeight = 0.5f;
    public float fadeDuration = 0.2f;

    MeshRenderer pawRenderer = null!;
    Camera arrowCamera = null!;
    float pawTime;

    internal Vector3 From { get; private set; }

    internal Vector3 To { get; private set; }

    /// <summary>From and To, moved so that the arrow does not cover the faces of fighters.</summary>
    internal (Vector3 Start, Vector3 End) DrawnEnds { get; private set; }

    /// <summary>The arrow is invisible while a menu or an enlarged card covers the table.</summary>
    internal bool IsHidden { set => arrowCamera.Object.SetActive(!value); }

    public static Template Template { get; } = new("World Arrow", root =>
    {
        var head = BattleTemplates.ArrowHead.Instantiate(root);
        var paw = new SceneObject("Paw", root);
        var arrowCamera = new SceneObject("Camera", root)
            .Add<Camera>(camera => (camera.Background, camera.LayerMask, camera.RenderOrder) =
                (Background.PictureOfEarlierCameras, 1u << Layers.Tutorial, 30));
        root.Add<WSArrowOverlay>(arrow =>
        {
            (arrow.arrowHead, arrow.arrowHeadRenderer) =
                (head, head.GetInChildren<MeshRenderer>(includeInactive: true)!);
            arrow.lineRenderer = root.Add<LineRenderer>(BattleTemplates.StyleArrow);
            // The paw's arm comes from the side, because an arm from below would cover the numbers of a fighter.
            arrow.pawRenderer = new SceneObject("Picture", paw)
            {
                LocalScale = new(1, 1, 1.7f), LocalPosition = new(1.2f, 0.1f, -0.27f), LocalAngles = new(0, -68, 0),
            }.Add<MeshRenderer>(static renderer => (renderer.Mesh, renderer.Order) =
                (Shapes.HorizontalPlane(), DrawingOrder.Arrow + 2));
            arrow.pawRenderer.Material = new("Paw", Shader.Unlit)
            {
                MainTexture = PawPicture, Blend = SurfaceBlend.Transparent,
            };
            arrow.arrowCamera = arrowCamera;
        });
        // Comes after the children are created, since the arrow's camera draws nothing outside
        // this layer.
        root.SetLayerWithChildren(Layers.Tutorial);
    });

    static Texture PawPicture { get; } = Texture.Paint("Paw", 198, 298, static canvas =>
    {
        // PointingPaw points down, and this picture points up.
        canvas.RotateDegrees(180, 99, 149);
        new PointingPaw().Paint(canvas, Skia.Rect(24, 24, PointingPaw.Size.X, PointingPaw.Size.Y));
    });

    public void SetArrowPositions(Vector3 _origin, Vector3 _end)
    {
        (From, To, pawTime) = (_origin, _end, 0);
        // The line, the head and the paw use the shifted ends, while From and To keep the
        // requested ones.
        var (start, end) = DrawnEnds = MoveEndsOffFighterFaces(_origin, _end);
        // The view is copied only here, so a later move of the arena camera needs another call.
        // Without an arena camera the arrow's camera keeps its earlier view.
        if (EnvironmentManager.Instance?.environmentCamera is { } arenaCamera)
        {
            (arrowCamera.FieldOfView, arrowCamera.NearPlane, arrowCamera.FarPlane) =
                (arenaCamera.FieldOfView, arenaCamera.NearPlane, arenaCamera.FarPlane);
            (arrowCamera.Object.Position, arrowCamera.Object.Rotation) =
                (arenaCamera.Object.Position, arenaCamera.Object.Rotation);
        }
        lineRenderer.Count = LINE_SEGMENTS;
        var circleCenter = CalculateCircleCenter(start, end);
        // The points run from the head back to the origin. The loop ends at progress 18 / 20 =
        // 0.9, and the last point is then set to start itself.
        for (var i = 0; i < LINE_SEGMENTS - 1; i++)
        {
            var progress = i / (float)LINE_SEGMENTS;
            lineRenderer[i] = circleCenter is { } center
                ? center + InterpolateOnSphere(end - center, start - center, progress)
                : Vector3.Lerp(end, start, progress);
        }
        lineRenderer[LINE_SEGMENTS - 1] = start;
        arrowHead.Position = end;
        // Points the head away from the line's second point, so that it continues the curve's
        // direction at the tip.
        arrowHead.LookAt(end + (end - lineRenderer[1]));
    }

    public override void FadeAndContine() => Fade(0).Then(InvokeContinue);

    public override void FadeOutOverlay() => Fade(0);

    public override void FadeInOverlay() => Fade(1);

    public override void HideOverlay() => SetOpacity(0);

    protected override void Update()
    {
        pawTime = (pawTime + Time.Delta) % PawCycleSeconds;
        // The factor 1.4 brings the paw to the end after 1.6 / 1.4 = 1.14 seconds, and it rests
        // there for the remaining 0.46 seconds. The curve below eases both ends: progress 0.25
        // becomes 0.16, and 0.5 stays 0.5.
        var progress = Math.Clamp(pawTime / PawCycleSeconds * 1.4f, 0, 1);
        pawRenderer.Object.Parent!.Position =
            Vector3.Lerp(DrawnEnds.Start, DrawnEnds.End, progress * progress * (3 - 2 * progress));
    }

    static (Vector3 Start, Vector3 End) MoveEndsOffFighterFaces(Vector3 start, Vector3 end)
    {
        var arrow = end - start;
        var length = arrow.Length();
        if (length == 0)
            return (start, end);
        var sidewaysShare = MathF.Abs(arrow.X) / length;
        // An arrow without an X part moves to the right, by 1.2 at its start and 1 at its end. An
        // arrow along X is shortened instead, by 0.8 at each end.
        var (shiftRight, shiftAlongArrow) =
            (Vector3.UnitX * (1 - sidewaysShare), arrow / length * sidewaysShare * 0.8f);
        return (start + Limit(shiftRight * 1.2f + shiftAlongArrow), end + Limit(shiftRight - shiftAlongArrow));

        // Limits each shift to a quarter of the length, so the two ends cannot pass each other. An
        // arrow of length 2 along X loses 0.5 at each end, not 0.8.
        Vector3 Limit(Vector3 shift) => shift * MathF.Min(1, length / 4 / MathF.Max(shift.Length(), float.Epsilon));
    }

    /// <summary>
    /// Returns null where no arc can be built, and the caller then draws a straight line. A
    /// vertical chord has no unique upward normal: its cross product with UnitY is zero and cannot
    /// be normalized.
    /// </summary>
    Vector3? CalculateCircleCenter(Vector3 start, Vector3 end)
    {
        var chord = end - start;
        var halfChord = chord.Length() / 2;
        // The arc must be flatter than a semicircle, whose height would be halfChord.
        var arcHeight = MathF.Min(splineHeight, halfChord - 0.1f);
        var (isTooShort, isVertical) = (arcHeight < 0.001f, chord is { X: 0, Z: 0 });
        if (isTooShort || isVertical)
            return null;
        // For a chord of length 4 and height 0.5 the radius is (4 + 0.25) / 1 = 4.25, and the
        // center lies 3.75 below the middle of the chord.
        var radius = (halfChord * halfChord + arcHeight * arcHeight) / (2 * arcHeight);
        var upFromChord = Vector3.Normalize(Vector3.Cross(Vector3.Cross(chord, Vector3.UnitY), chord));
        return (start + end) / 2 + upFromChord * (arcHeight - radius);
    }

    Tween Fade(float targetOpacity)
    {
        // Starts from the line's current opacity, so a fade that follows an unfinished one does
        // not jump.
        var startOpacity = lineRenderer.Material.Get(ALPHA_PROPERTY, Vector4.One).X;
        return Tween.Start(Object, fadeDuration, progress =>
            SetOpacity(startOpacity + (targetOpacity - startOpacity) * progress));
    }

    void SetOpacity(float opacity)
    {
        foreach (var material in (ReadOnlySpan<Material>)[lineRenderer.Material,
            arrowHeadRenderer.Material!, pawRenderer.Material!])
            material.Set(ALPHA_PROPERTY, opacity);
    }

    /// <summary>
    /// Turns a into b at a constant angular speed; vectors of equal length keep that length. The
    /// angle must lie strictly between 0 and 180 degrees, or the sine in the divisor is zero, which
    /// the limits in CalculateCircleCenter ensure.
    /// </summary>
    static Vector3 InterpolateOnSphere(Vector3 a, Vector3 b, float amount)
    {
        // Rounding can push the cosine slightly past 1, for which Acos returns NaN.
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / (a.Length() * b.Length()), -1, 1));
        return (a * MathF.Sin((1 - amount) * angle) + b * MathF.Sin(amount * angle)) / MathF.Sin(angle);
    }
}
