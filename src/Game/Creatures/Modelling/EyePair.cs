using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Flat;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>
/// A pair of eyes. Each has a white, a moving pupil, a brow, and an arc that is shown while the eye is closed. Shapes
/// are defined for the eye with positive x, relative to its centre.
/// </summary>
public sealed class EyePair
{
    static readonly Vector2 RightEyeCentre = new(Anatomy.Rig["RightEye"].X, Anatomy.Rig["RightEye"].Y);

    readonly List<IModelPart> pieces = [];

    public Color White { get; init; } = Color.Parse("#FFFDF8");

    public Solid Outline { get; init; } = Oval(0, 0, 0.21f, 0.28f);

    /// <summary>The shape of an eyelid that covers a part of the eye.</summary>
    public Solid? Eyelid { get; init; }

    public Solid? Brow { get; init; }

    public Color BrowColor { get; init; } = Color.Ink;

    public float PupilSize { get; init; } = 1;

    /// <summary>
    /// The normal position of the pupils, relative to the centres. With positive x, both look outwards.
    /// </summary>
    public Vector2 PupilOffset { get; init; } = new(-0.015f, 0);

    /// <summary>Draws additional details on the pupil, above its black and below its highlights.</summary>
    public Action<Drawing, Vector2>? DrawOnPupil { get; init; }

    public Action<Drawing, Vector2>? DrawOnEye { get; init; }

    public bool HasHighlights { get; init; } = true;

    public EyePair AddEye(string side, Color iris, float size = 1)
    {
        var middle = side == "Right" ? RightEyeCentre : RightEyeCentre with { X = -RightEyeCentre.X };
        Solid Place(Solid shape) => Transform(side == "Right" ? shape : shape.Flipped(), middle, size);

        var open = Place(Outline);
        if (Eyelid is not null)
            open = open.Without(Place(Eyelid));
        var eye = Draw(side + "Eye", middle, 0.46f, 0.008f).Paint(Color.Ink, open.Grow(0.016f)).Paint(White, open);
        DrawOnEye?.Invoke(eye, middle);

        var pupilOffset = new Vector2(side == "Right" ? PupilOffset.X : -PupilOffset.X, PupilOffset.Y);
        var pupil = middle + pupilOffset;
        var scale = PupilSize * size;
        var visibleArea = open.Grow(-0.004f);
        var drawing = Draw(side + "Pupil", middle, 0.4f, 0.014f)
            .Paint(iris, Oval(pupil.X, pupil.Y, 0.165f * scale, 0.225f * scale).And(visibleArea))
            .Paint(Color.Ink, Oval(pupil.X, pupil.Y, 0.115f * scale, 0.165f * scale).And(visibleArea));
        DrawOnPupil?.Invoke(drawing, pupil);
        if (HasHighlights)
            drawing.Paint(Color.White,
                Circle(pupil.X - 0.03f * scale, pupil.Y + 0.055f * scale, 0.033f * scale).And(visibleArea))
                .Paint(Color.White,
                    Circle(pupil.X + 0.03f * scale, pupil.Y - 0.045f * scale, 0.021f * scale).And(visibleArea));

        if (Brow is not null)
            Draw(side + "Brow", middle + new Vector2(0, 0.2f), 0.4f, 0.016f)
                .Paint(BrowColor, Transform(side == "Right" ? Brow : Brow.Flipped(), middle, 1));
        Draw(side + "Lid", middle, 0.34f, 0.02f)
            .Paint(Color.Ink,
                Arc(0.034f, 0.012f, middle + new Vector2(-0.11f, 0.01f), middle + new Vector2(0.11f, 0.01f), 0.07f));
        return this;
    }

    public EyePair AddBoth(Color iris) => AddEye("Right", iris).AddEye("Left", iris);

    public EyePair Add(IModelPart piece)
    {
        pieces.Add(piece);
        return this;
    }

    public IModelPart[] Build() => [.. pieces];

    static Solid Transform(Solid shape, Vector2 middle, float size) =>
        p => shape((p - new Vector3(middle, 0)) / size) * size;

    Drawing Draw(string bone, Vector2 middle, float size, float distanceFromHead)
    {
        var drawing = HeadDrawing.Draw(bone, middle, new Vector2(size), distanceFromHead);
        pieces.Add(drawing);
        return drawing;
    }
}
