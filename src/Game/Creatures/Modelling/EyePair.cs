using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Flat;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>
/// A pair of eyes. Each has a white, a moving pupil, a brow, and an arc that is shown while the eye is closed. Shapes
/// are defined for the right eye, relative to its centre, and mirrored for the left eye.
/// </summary>
public sealed class EyePair
{
    static readonly Vector2 RightEyeCenter = new(Anatomy.Rig["RightEye"].X, Anatomy.Rig["RightEye"].Y);

    readonly List<IModelPart> pieces = [];

    public Color White { get; init; } = Color.Parse("#FFFDF8");

    public Solid Shape { get; init; } = Oval(0, 0, 0.21f, 0.28f);

    /// <summary>The shape of an eyelid that covers a part of the eye.</summary>
    public Solid? Eyelid { get; init; }

    public Solid? Brow { get; init; }

    public Color BrowColor { get; init; } = Color.Ink;

    public float PupilSize { get; init; } = 1;

    /// <summary>
    /// The normal position of the pupils, relative to the centres of the eyes. With positive x, both look outwards.
    /// </summary>
    public Vector2 PupilOffset { get; init; } = new(-0.015f, 0);

    /// <summary>Draws details on a pupil, given its centre. The highlights are drawn over them.</summary>
    public Action<Drawing, Vector2>? DrawOnPupil { get; init; }

    /// <summary>Draws details on the white of an eye, given its centre.</summary>
    public Action<Drawing, Vector2>? DrawOnEye { get; init; }

    public bool HasHighlights { get; init; } = true;

    public EyePair AddEye(string side, Color iris, float size = 1)
    {
        var center = side == "Right" ? RightEyeCenter : RightEyeCenter with { X = -RightEyeCenter.X };
        Solid MoveToEye(Solid shape) => Transform(side == "Right" ? shape : shape.Flipped(), center, size);

        var openEye = MoveToEye(Shape);
        if (Eyelid is not null)
            openEye = openEye.Without(MoveToEye(Eyelid));
        var eye = Draw(side + "Eye", center, 0.46f, 0.008f)
            .Paint(Color.Ink, openEye.GrownBy(0.016f)).Paint(White, openEye);
        DrawOnEye?.Invoke(eye, center);

        var pupilOffset = new Vector2(side == "Right" ? PupilOffset.X : -PupilOffset.X, PupilOffset.Y);
        var pupilCenter = center + pupilOffset;
        var scale = PupilSize * size;
        var visibleArea = openEye.GrownBy(-0.004f);
        var pupilDrawing = Draw(side + "Pupil", center, 0.4f, 0.014f)
            .Paint(iris, Oval(pupilCenter.X, pupilCenter.Y, 0.165f * scale, 0.225f * scale).And(visibleArea))
            .Paint(Color.Ink, Oval(pupilCenter.X, pupilCenter.Y, 0.115f * scale, 0.165f * scale).And(visibleArea));
        DrawOnPupil?.Invoke(pupilDrawing, pupilCenter);
        if (HasHighlights)
            pupilDrawing.Paint(Color.White,
                Circle(pupilCenter.X - 0.03f * scale, pupilCenter.Y + 0.055f * scale, 0.033f * scale).And(visibleArea))
                .Paint(Color.White,
                    Circle(pupilCenter.X + 0.03f * scale, pupilCenter.Y - 0.045f * scale, 0.021f * scale)
                        .And(visibleArea));

        if (Brow is not null)
            Draw(side + "Brow", center + new Vector2(0, 0.2f), 0.4f, 0.016f)
                .Paint(BrowColor, Transform(side == "Right" ? Brow : Brow.Flipped(), center, 1));
        Draw(side + "Lid", center, 0.34f, 0.02f)
            .Paint(Color.Ink,
                Arc(0.034f, 0.012f, center + new Vector2(-0.11f, 0.01f), center + new Vector2(0.11f, 0.01f), 0.07f));
        return this;
    }

    public EyePair AddBoth(Color iris) => AddEye("Right", iris).AddEye("Left", iris);

    public EyePair Add(IModelPart piece)
    {
        pieces.Add(piece);
        return this;
    }

    public IModelPart[] Build() => [.. pieces];

    static Solid Transform(Solid shape, Vector2 center, float scale) =>
        p => shape((p - new Vector3(center, 0)) / scale) * scale;

    Drawing Draw(string bone, Vector2 center, float size, float distanceFromHead)
    {
        var drawing = HeadDrawing.Create(bone, center, new Vector2(size), distanceFromHead);
        pieces.Add(drawing);
        return drawing;
    }
}
