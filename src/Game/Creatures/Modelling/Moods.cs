/*
 * Draws a face for each mood except None, as flat ink and colour regions projected onto the head.
 * All holds two entries per mood, one with normal eyes and one with eyes for a visor, and both
 * share DrawMouth. Eye shapes come from EyesAndBrows in either case. Later paint covers earlier
 * paint, so outlines are painted first, then fills, then details.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Flat;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Facial expressions that fit all Korvu.</summary>
static class Moods
{
    const string HeadBone = "Head";
    /// <summary>
    /// Half the depth of a box used as a flat outline. It is far larger than the head, so the box's
    /// front and back never limit the drawing.
    /// </summary>
    const float UnlimitedDepth = 9;

    static readonly Color ThroatColor = Parse("#7A2638"), TongueColor = Parse("#F77F8E"),
        ToothColor = Parse("#FFFDF4"), TearColor = Parse("#8FDCFA");

    /// <summary>
    /// Positive everywhere, so no point is inside and painting it changes nothing.
    /// </summary>
    static readonly DistanceFunction EmptySolid = static _ => 9;

    /// <summary>
    /// Joy, for example, gives the keys "Joy" and "Joy Cyber". A new member of Mood gets both
    /// entries by itself, but is drawn with the fallback cases of the switches below until it has
    /// its own.
    /// </summary>
    public static readonly Dictionary<string, Func<IModelPart[]>> All = new(Enum.GetValues<Mood>()
        .Where(mood => mood != Mood.None)
        .SelectMany(mood => (KeyValuePair<string, Func<IModelPart[]>>[])
            [new(mood.ToString(), () => [DrawEyes(mood), DrawMouth(mood)]),
                new(mood + " Cyber", () => [DrawVisorEyes(mood), DrawMouth(mood)])]));

    static Drawing DrawEyes(Mood mood)
    {
        var eyes = HeadDrawing.Create(HeadBone, center: new(0, 1.44f), size: new(0.98f, 0.62f),
            distanceFromHead: 0.02f).Paint(Ink, EyesAndBrows(mood));
        // The tear is painted in ink 0.014 wider, then in its own colour on top, which leaves a
        // thin rim. The white highlight comes last to stay visible.
        return mood == Mood.Sad
            ? eyes.Paint(Ink, TearDrop(0.014f)).Paint(TearColor, TearDrop(0))
                .Paint(White, Circle(0.3f, 1.225f, 0.014f).OnBothSides())
            : eyes;
    }

    static Drawing DrawVisorEyes(Mood mood) =>
        new Drawing(mood.ToString(), body: Anatomy.Skull.GrownBy(0.06f), center: new(0, 1.47f, 0.4f),
            size: new(0.9f, 0.24f), offset: 0.014f)
        {
            BoneWeights = BoneWeights.ForSingleBone(HeadBone),
        }.Paint(Parse("#4DF3E8"),
            // For these two moods, EyesAndBrows draws only brows, and the visor has no room for them.
            mood is Mood.Shouting or Mood.Effort ? EmptySolid : EyesAndBrows(mood).MovedBy(new(0, 0.06f, 0)));

    /// <summary>
    /// Coordinates describe only the side with positive X; OnBothSides mirrors the finished shape.
    /// A positive downwardBend makes an arc sag, a negative one makes it arch, as in the smiling
    /// eyes of Joy.
    /// </summary>
    static DistanceFunction EyesAndBrows(Mood mood) => (mood switch
    {
        Mood.Hurt => Line(0.05f, 0.034f, new(0.36f, 1.5f), new(0.16f, 1.41f), new(0.37f, 1.33f)),
        Mood.Sad => Arc(0.046f, 0.02f, new(0.13f, 1.42f), new(0.38f, 1.35f), downwardBend: 0.05f)
            .Or(Line(0.046f, 0.024f, new(0.12f, 1.64f), new(0.34f, 1.55f))),
        Mood.Joy => Arc(0.05f, 0.026f, new(0.13f, 1.37f), new(0.38f, 1.37f), downwardBend: -0.1f)
            .Or(Arc(0.04f, 0.02f, new(0.17f, 1.62f), new(0.34f, 1.61f), downwardBend: -0.03f)),
        Mood.Singing => Arc(0.046f, 0.022f, new(0.13f, 1.42f), new(0.38f, 1.42f), downwardBend: 0.07f)
            .Or(Arc(0.04f, 0.02f, new(0.17f, 1.61f), new(0.34f, 1.63f), downwardBend: -0.03f)),
        // Shouting and Effort keep the normal eyes, so only angry brows are drawn.
        _ => Polygon(new(0.07f, 1.475f), new(0.1f, 1.55f), new(0.38f, 1.68f), new(0.4f, 1.64f), new(0.22f, 1.52f))
            .GrownBy(0.008f),
    }).OnBothSides();

    /// <summary>
    /// A circle with a pointed triangle on top. The width 0 gives the fill, a larger one the
    /// outline.
    /// </summary>
    static DistanceFunction TearDrop(float outlineWidth) => Circle(0.31f, 1.21f, 0.04f)
        .Or(Polygon(new(0.272f, 1.22f), new(0.348f, 1.22f), new(0.3f, 1.31f))).GrownBy(outlineWidth).OnBothSides();

    static Drawing DrawMouth(Mood mood)
    {
        var mouth = HeadDrawing.Create(HeadBone, center: new(0, 1.15f), size: new(0.52f, 0.36f),
            distanceFromHead: 0.022f, meshCellSize: 0.016f);
        // The shape serves both as the fill and as the limit for teeth and tongue. Sad takes the
        // last case, an arched line.
        var shape = mood switch
        {
            Mood.Hurt =>
                Polygon(new(-0.15f, 1.09f), new(-0.1f, 1.19f), new(-0.03f, 1.225f),
                    new(0.05f, 1.21f), new(0.12f, 1.17f),
                    new(0.15f, 1.08f), new(0.07f, 1.115f), new(0, 1.085f), new(-0.07f, 1.12f)).GrownBy(0.012f),
            Mood.Shouting =>
                Polygon(new(-0.15f, 1.235f), new(0, 1.255f), new(0.15f, 1.235f), new(0.16f, 1.09f), new(0.08f, 1.02f),
                    new(-0.08f, 1.02f), new(-0.16f, 1.09f))
                    .GrownBy(0.02f),
            Mood.Joy =>
                Polygon(new(-0.18f, 1.235f), new(-0.08f, 1.21f), new(0, 1.225f), new(0.08f, 1.21f), new(0.18f, 1.235f),
                    new(0.14f, 1.11f), new(0.06f, 1.035f),
                    new(-0.06f, 1.035f), new(-0.14f, 1.11f)).GrownBy(0.012f),
            Mood.Singing => Oval(0, 1.14f, 0.17f, 0.21f),
            Mood.Effort => Box(new(0, 1.155f, 0), new(0.155f, 0.062f, UnlimitedDepth), rounding: 0.05f),
            _ => Arc(0.04f, 0.022f, new(-0.12f, 1.11f), new(0.12f, 1.11f), downwardBend: -0.085f),
        };
        // The sad mouth is closed, so it is only ink and returns before throat, teeth and tongue
        // are painted.
        if (mood == Mood.Sad)
            return mouth.Paint(Ink, shape.Or(Line(0.024f, 0.012f, new(-0.045f, 1.1f), new(0.045f, 1.1f))));
        // Growing the shape by 0.02 before filling it leaves an ink rim of that width. The short
        // line above joins the mouth to the nose area.
        mouth.Paint(Ink, shape.GrownBy(0.02f).Or(Line(0.022f, 0.022f, new(0, 1.31f), new(0, 1.22f))))
            .Paint(mood == Mood.Effort ? ToothColor : ThroatColor, shape);
        // Details are cut with the mouth shape to keep them off the rim. For Effort, one
        // horizontal and three upright lines divide the teeth into two rows of four.
        return mood switch
        {
            Mood.Effort =>
                mouth.Paint(Ink, shape.Within(Line(0.014f, 0.014f, new(-0.2f, 1.155f), new(0.2f, 1.155f))
                    .Or(Line(0.013f, 0.013f, new(0, 1.3f), new(0, 1)))
                    .Or(Line(0.013f, 0.013f, new(0.08f, 1.3f), new(0.08f, 1)).OnBothSides()))),
            Mood.Singing => mouth.Paint(TongueColor, shape.Within(Oval(0, 1.07f, 0.12f, 0.08f))),
            Mood.Hurt => mouth.Paint(ToothColor, shape.Within(p => 1.175f - p.Y)),
            _ => mouth.Paint(ToothColor, shape.Within(p => 1.195f - p.Y)
                    .Or(mood == Mood.Shouting
                        ? Polygon(new(0.07f, 1.2f), new(0.135f, 1.2f), new(0.11f, 1.14f)).OnBothSides()
                        : EmptySolid))
                .Paint(TongueColor, shape.Within(Oval(0, 1.04f, 0.2f, 0.12f))),
        };
    }
}
