/*
 * Turns the description of a right eye into layered drawings on the head. AddEye mirrors, scales
 * and moves the shapes, then appends the eye, the pupil, the brow if there is one, and the closed
 * lid to a shared list, each further from the head than the one before. Build copies that list, so
 * it comes after the last addition.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Flat;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>
/// Builds the drawings of a Korvu's eyes. All shapes below are those of the right eye, relative to its centre, and the
/// left eye mirrors them.
/// </summary>
public sealed class EyePair
{
    static readonly Vector2 RightEyeCenter = new(Anatomy.Rig["RightEye"].X, Anatomy.Rig["RightEye"].Y);

    readonly List<IModelPart> parts = [];

    public Color White { get; init; } = Color.Parse("#FFFDF8");

    public DistanceFunction Shape { get; init; } = Oval(0, 0, 0.21f, 0.28f);

    /// <summary>The part of the <see cref="Shape"/> that the eyelid covers. It is not painted.</summary>
    public DistanceFunction? Eyelid { get; init; }

    public DistanceFunction? Brow { get; init; }

    public Color BrowColor { get; init; } = Color.Ink;

    /// <summary>
    /// Scales iris and pupil but not the eye's outline. AddEye multiplies it by the size of the
    /// eye.
    /// </summary>
    public float IrisScale { get; init; } = 1;

    /// <summary>With a positive x, both eyes look outwards.</summary>
    public Vector2 PupilOffset { get; init; } = new(-0.015f, 0);

    /// <summary>Receives the centre of the pupil.</summary>
    public Action<Drawing, Vector2>? DrawOnPupilLayer { get; init; }

    /// <summary>Receives the centre of the eye.</summary>
    public Action<Drawing, Vector2>? DrawOnEye { get; init; }

    public bool HasHighlights { get; init; } = true;

    /// <summary>
    /// The side completes the bone names, so it must be "Right" or "Left"; the geometry treats
    /// anything but "Right" as left.
    /// </summary>
    public EyePair AddEye(string side, Color irisColor, float size = 1)
    {
        var center = side == "Right" ? RightEyeCenter : RightEyeCenter with { X = -RightEyeCenter.X };
        // The shape is mirrored while it is still centred on zero; only then does it move to its
        // own side.
        DistanceFunction MoveToEye(DistanceFunction shape) =>
            Transform(side == "Right" ? shape : shape.MirroredInX(), center, size);

        var openEye = MoveToEye(Shape);
        if (Eyelid is not null)
            openEye = openEye.Without(MoveToEye(Eyelid));
        // White covers all but the outer 0.016 of the ink, which leaves an outline of the same
        // width at any eye size.
        var eyeDrawing = AddDrawing(side + "Eye", center, size: 0.46f, distanceFromHead: 0.008f)
            .Paint(Color.Ink, openEye.GrownBy(0.016f)).Paint(White, openEye);
        DrawOnEye?.Invoke(eyeDrawing, center);

        var pupilOffset = new Vector2(side == "Right" ? PupilOffset.X : -PupilOffset.X, PupilOffset.Y);
        var pupilCenter = center + pupilOffset;
        var scale = IrisScale * size;
        // Keeps iris and pupil 0.004 inside the open eye, and so off the outline and the eyelid's
        // edge.
        var visibleArea = openEye.GrownBy(-0.004f);
        var pupilDrawing = AddDrawing(side + "Pupil", center, size: 0.4f, distanceFromHead: 0.014f)
            .Paint(irisColor, Oval(pupilCenter.X, pupilCenter.Y, 0.165f * scale, 0.225f * scale).Within(visibleArea))
            .Paint(Color.Ink, Oval(pupilCenter.X, pupilCenter.Y, 0.115f * scale, 0.165f * scale).Within(visibleArea));
        DrawOnPupilLayer?.Invoke(pupilDrawing, pupilCenter);
        // These come after the callback and lie on top of what it painted. Their offsets are not
        // mirrored, so the light seems to come from the same side in both eyes.
        if (HasHighlights)
            pupilDrawing.Paint(Color.White,
                Circle(pupilCenter.X - 0.03f * scale, pupilCenter.Y + 0.055f * scale, 0.033f * scale)
                    .Within(visibleArea))
                .Paint(Color.White,
                    Circle(pupilCenter.X + 0.03f * scale, pupilCenter.Y - 0.045f * scale, 0.021f * scale)
                        .Within(visibleArea));

        // The brow's shape is relative to the eye's centre, although its drawing is centred 0.2
        // higher. It ignores the eye's size.
        if (Brow is not null)
            AddDrawing(side + "Brow", center + new Vector2(0, 0.2f), size: 0.4f, distanceFromHead: 0.016f)
                .Paint(BrowColor, Transform(side == "Right" ? Brow : Brow.MirroredInX(), center, 1));
        // The closed eye is hidden until an animation shows it instead of the open one.
        var closedEye = Arc(middleWidth: 0.034f, endWidth: 0.012f,
            center + new Vector2(-0.11f, 0.01f), center + new Vector2(0.11f, 0.01f), downwardBend: 0.07f);
        AddDrawing(side + "Lid", center, size: 0.34f, distanceFromHead: 0.02f).Paint(Color.Ink, closedEye);
        return this;
    }

    public EyePair AddBothEyes(Color irisColor) => AddEye("Right", irisColor).AddEye("Left", irisColor);

    public EyePair Add(IModelPart part)
    {
        parts.Add(part);
        return this;
    }

    public IModelPart[] Build() => [.. parts];

    /// <summary>
    /// Dividing the point enlarges the shape, and multiplying the result turns it back into a real
    /// distance, so GrownBy widths stay exact. With scale 2, a point 0.2 from the centre is looked
    /// up at 0.1 and the distance found there is doubled. The scale must not be zero.
    /// </summary>
    static DistanceFunction Transform(DistanceFunction shape, Vector2 center, float scale) =>
        p => shape((p - new Vector3(center, 0)) / scale) * scale;

    /// <summary>
    /// The drawing joins the list before it is painted; the callers' Paint calls then change that
    /// same object.
    /// </summary>
    Drawing AddDrawing(string bone, Vector2 center, float size, float distanceFromHead)
    {
        var drawing = HeadDrawing.Create(bone, center, new Vector2(size), distanceFromHead);
        parts.Add(drawing);
        return drawing;
    }
}
