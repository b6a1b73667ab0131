/*
 * Maps the name of each mouth to a function that creates its parts anew on every call. Each starts
 * with a flat drawing from CreateMouthArea, and some add a sculpture for what sticks out of the
 * face, such as a tongue, a bubble or a flame. Shapes and regions are distance functions, negative
 * inside. Open mouths share OpenMouth and its outline, closed ones often SmileLines, so changing
 * one of these fields alters several entries at once.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Flat;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>
/// Within an entry the order of Paint calls matters, because later colours cover earlier ones:
/// first the ink outline, then the slightly smaller fill, then teeth and tongue. Details that could
/// reach past the lips are cut with Within, using the same shape as the fill.
/// </summary>
public static class MouthModels
{
    /// <summary>
    /// Moods has its own fields with the same three colours. Change both places, or a mouth will
    /// change its tint when a mood replaces it.
    /// </summary>
    static readonly Color
        ThroatColor = Parse("#7A2638"), TongueColor = Parse("#F77F8E"), ToothColor = Parse("#FFFDF4");

    /// <summary>
    /// A short upright line that meets two mirrored arcs at (0, 1.24). The arcs are described for
    /// positive X only and sag by 0.05 between their ends, which gives the curved smile.
    /// </summary>
    static readonly DistanceFunction SmileLines = Line(0.022f, 0.022f, new(0, 1.31f), new(0, 1.24f))
        .Or(Arc(0.03f, 0.016f, new(0, 1.24f), new(0.17f, 1.25f), 0.05f).OnBothSides());

    /// <summary>
    /// The points run once around the mouth, first along the upper lip and then back along the
    /// lower one. They are symmetric about X = 0, so a moved point needs its mirrored partner moved
    /// as well. Growing by 0.008 rounds the corners.
    /// </summary>
    static readonly DistanceFunction OpenMouth =
        Polygon(new(-0.15f, 1.23f), new(-0.07f, 1.205f), new(0, 1.225f), new(0.07f, 1.205f), new(0.15f, 1.23f),
            new(0.12f, 1.14f), new(0.06f, 1.085f), new(-0.06f, 1.085f), new(-0.12f, 1.14f)).GrownBy(0.008f);

    /// <summary>
    /// Must stay below SmileLines and OpenMouth: static fields are initialised from top to bottom,
    /// so further up it would read them while they are still null. Painted before OpenMouth, it
    /// leaves an ink rim 0.018 wide.
    /// </summary>
    static readonly DistanceFunction OpenMouthOutline = SmileLines.Or(OpenMouth.GrownBy(0.018f));

    // The first argument of Sculpture.Add is the bone that moves the shape.
    public static readonly Dictionary<string, Func<IModelPart[]>> All = new()
    {
        ["Grin"] = () => [CreateMouthArea().Paint(Ink, OpenMouthOutline).Paint(ThroatColor, OpenMouth)
            .Paint(ToothColor, OpenMouth.Within(Above(1.17f)))
            .Paint(TongueColor, OpenMouth.Within(Oval(0, 1.08f, 0.16f, 0.1f)))],

        ["TongueOut"] = () =>
        [
            CreateMouthArea().Paint(Ink, OpenMouthOutline).Paint(ThroatColor, OpenMouth),
            new Sculpture("Tongue", meshCellSize: 0.02f)
                .Add("Tongue", TongueColor, Capsule(new(0.03f, 1.16f, 0.585f), new(0.06f, 0.99f, 0.64f), 0.065f, 0.075f)
                .Stretched(new(0, 1.1f, 0.6f), new(1, 1, 0.45f)))
                .Paint(Parse("#D9566E"), Line(0.016f, 0.012f, new(0.035f, 1.16f), new(0.055f, 1.02f))),
        ],

        ["Growl"] = () => [CreateMouthArea().Paint(Ink, Teeth(outlineWidth: 0.018f)).Paint(ToothColor, Teeth())
            .Paint(Ink, Line(0.014f, 0.014f, new(-0.15f, 1.17f), new(-0.07f, 1.19f), new(0, 1.165f),
                new(0.07f, 1.19f), new(0.15f, 1.17f)))
            .Paint(Ink, Line(0.012f, 0.012f, new(-0.07f, 1.24f), new(-0.07f, 1.1f))
                .Or(Line(0.012f, 0.012f, new(0.07f, 1.24f), new(0.07f, 1.1f)))
            .Or(Line(0.012f, 0.012f, new(0, 1.24f), new(0, 1.1f))).Within(Teeth()))],

        ["Pout"] = () => [CreateMouthArea()
            .Paint(Ink, Arc(0.036f, 0.018f, new(-0.12f, 1.16f), new(0.12f, 1.16f), -0.06f))
            .Paint(Parse("#C98A7A"), Arc(0.022f, 0.012f, new(-0.05f, 1.125f), new(0.05f, 1.125f), 0.015f))],

        ["Smirk"] = () => [CreateMouthArea()
            .Paint(Ink, Arc(0.036f, 0.016f, new(-0.1f, 1.18f), new(0.2f, 1.27f), 0.055f)
            .Or(Arc(0.026f, 0.012f, new(0.17f, 1.29f), new(0.22f, 1.24f), 0.01f)))],

        ["Drool"] = () =>
        [
            CreateMouthArea().Paint(Ink, OpenMouthOutline).Paint(ThroatColor, OpenMouth)
                .Paint(TongueColor, OpenMouth.Within(Oval(0, 1.09f, 0.2f, 0.12f))),
            new Sculpture("Drool", meshCellSize: 0.017f)
                .Add("Mouth", Parse("#9EDCF7"),
                    Capsule(new(0.11f, 1.16f, 0.57f), new(0.12f, 1.03f, 0.6f), 0.02f, 0.026f))
                .Add("Tongue", Parse("#9EDCF7"), Ball(new(0.12f, 0.98f, 0.61f), 0.048f), blendWidth: 0.03f),
        ],

        ["Buckteeth"] = () => [CreateMouthArea()
            .Paint(Ink, SmileLines.Or(Box(new(0, 1.165f, 0), new(0.082f, 0.075f, 9), 0.025f)))
            .Paint(ToothColor, Box(new(0.034f, 1.17f, 0), new(0.029f, 0.06f, 9), 0.015f).OnBothSides())],

        ["Fangs"] = () => [CreateMouthArea()
            .Paint(Ink, SmileLines.Or(Fangs(outlineWidth: 0.016f))).Paint(ToothColor, Fangs())],

        ["Whistle"] = () =>
        [
            CreateMouthArea().Paint(Ink, Circle(0.02f, 1.19f, 0.062f))
                .Paint(ThroatColor, Circle(0.02f, 1.19f, 0.036f)),
            CreateMusicalNote(),
        ],

        ["Whiskers"] = () =>
        [
            CreateMouthArea().Paint(Ink, SmileLines),
            new Sculpture("Moustache", meshCellSize: 0.021f) { BoneTransitionWidth = 0.2f }
                .Add("Head", Parse("#FBF7F0"),
                    Rope(0.095f, 0.026f, new(0.04f, 1.255f, 0.64f), new(0.13f, 1.24f, 0.635f),
                        new(0.22f, 1.205f, 0.615f), new(0.31f, 1.172f, 0.58f), new(0.39f, 1.17f, 0.535f),
                        new(0.455f, 1.2f, 0.485f), new(0.49f, 1.255f, 0.45f), new(0.475f, 1.31f, 0.445f),
                        new(0.43f, 1.325f, 0.465f)).OnBothSides())
                .Add("Head", Parse("#FBF7F0"),
                    Rope(0.12f, 0.05f, new(0, 1.07f, 0.55f), new(0, 0.98f, 0.58f), new(0.03f, 0.9f, 0.6f)),
                    blendWidth: 0.05f)
                .Add("Head", Parse("#FBF7F0"),
                    Rope(0.09f, 0.035f, new(0.08f, 1.06f, 0.54f), new(0.12f, 0.98f, 0.56f), new(0.13f, 0.93f, 0.57f))
                        .OnBothSides(), blendWidth: 0.05f),
        ],

        ["Bubblegum"] = () =>
        [
            CreateMouthArea().Paint(Ink, SmileLines),
            new Sculpture("Bubble", meshCellSize: 0.025f)
                .Add("Tongue", Parse("#FF8FC7"), Ball(new(0.03f, 1.15f, 0.76f), 0.15f))
                .Paint(Parse("#FFD1EA"), Ellipsoid(new(-0.04f, 1.22f, 0.88f), new(0.035f, 0.045f, 0.04f))),
        ],

        ["Howl"] = () =>
            [CreateMouthArea().Paint(Ink, Oval(0, 1.165f, 0.17f, 0.2f))
                .Paint(ThroatColor, Oval(0, 1.165f, 0.135f, 0.165f))
                .Paint(TongueColor, Oval(0, 1.115f, 0.1f, 0.07f))],

        ["GoldTooth"] = () => [CreateMouthArea().Paint(Ink, OpenMouthOutline).Paint(ToothColor, OpenMouth)
            .Paint(Ink, OpenMouth.Within(Line(0.012f, 0.012f, new(-0.09f, 1.3f), new(-0.09f, 1))
            .Or(Line(0.012f, 0.012f, new(-0.01f, 1.3f), new(-0.01f, 1)))
            .Or(Line(0.012f, 0.012f, new(0.075f, 1.3f), new(0.075f, 1)))))
            .Paint(Parse("#FFC021"), OpenMouth.Within(Box(new(0.033f, 1.16f, 0), new(0.037f, 0.2f, 9), 0.005f)))
            .Paint(White, Star(0.05f, 1.19f, 0.03f, 4, 0.3f))],

        ["DragonBreath"] = () =>
        [
            CreateMouthArea().Paint(Ink, OpenMouthOutline).Paint(Parse("#FF8A2A"), OpenMouth),
            new Sculpture("Flame", meshCellSize: 0.021f) { BoneTransitionWidth = 0.3f }
                .Add("Tongue", Parse("#FF6A2A"),
                    Capsule(new(-0.05f, 1.14f, 0.58f), new(-0.32f, 1.07f, 0.8f), 0.04f, 0.115f))
                .Add("Tongue", Parse("#FF6A2A"),
                    Rope(0.09f, 0.012f, new(-0.34f, 1.1f, 0.82f), new(-0.47f, 1.2f, 0.86f), new(-0.54f, 1.34f, 0.88f)),
                    blendWidth: 0.05f)
                .Add("Tongue", Parse("#FF6A2A"),
                    Capsule(new(-0.36f, 1.06f, 0.82f), new(-0.62f, 1.1f, 0.92f), 0.09f, 0.012f), blendWidth: 0.05f)
                .Add("Tongue", Parse("#FF6A2A"),
                    Capsule(new(-0.34f, 1.02f, 0.82f), new(-0.53f, 0.92f, 0.88f), 0.08f, 0.012f), blendWidth: 0.05f)
                .Paint(Parse("#FFD84A"), Ellipsoid(new(-0.3f, 1.08f, 0.86f), new(0.14f, 0.07f, 0.1f))),
        ],
    };

    /// <summary>
    /// Creates a new drawing for each mouth, since Paint changes the drawing it is called on and a
    /// shared one would collect the colours of several mouths. HeadDrawing binds it entirely to the
    /// "Mouth" bone.
    /// </summary>
    static Drawing CreateMouthArea() => HeadDrawing.Create("Mouth", new(0, 1.19f), new(0.5f, 0.34f),
        distanceFromHead: 0.01f, meshCellSize: 0.016f);

    /// <summary>
    /// Negative for points higher than y, so Within keeps the upper part of a shape. With y = 1.17
    /// a point at 1.2 gives -0.03 and stays, as the upper teeth of Grin do.
    /// </summary>
    static DistanceFunction Above(float y) => p => y - p.Y;

    /// <summary>
    /// A rounded box from 1.11 to 1.23 in height, deep enough to pass through the whole head.
    /// outlineWidth is added to the rounding as well as to the sides, so the rim is equally wide at
    /// the corners: 0.018 gives half sizes of 0.173 and 0.078 with a rounding of 0.063.
    /// </summary>
    static DistanceFunction Teeth(float outlineWidth = 0) =>
        Box(new(0, 1.17f, 0), new(0.155f + outlineWidth, 0.06f + outlineWidth, 9), 0.045f + outlineWidth);

    /// <summary>
    /// One triangle with its tip down at 1.12, mirrored to the other side. Callers paint it twice:
    /// with a width in ink together with the smile, then with 0 in the tooth colour, so the ink
    /// remains as a rim.
    /// </summary>
    static DistanceFunction Fangs(float outlineWidth = 0) =>
        Polygon(new(0.06f, 1.215f), new(0.125f, 1.21f), new(0.095f, 1.12f)).GrownBy(outlineWidth).OnBothSides();

    /// <summary>
    /// Models a note floating beside the mouth, in front of the face. All three shapes use the
    /// "Tongue" bone, so the note moves as one piece.
    /// </summary>
    static Sculpture CreateMusicalNote()
    {
        var blue = Parse("#3E7BE0");
        // Stem and flag are placed relative to this point, so changing it moves the whole note.
        Vector3 noteHead = new(-0.5f, 1.06f, 0.62f);
        // The stem stands 0.05 to the side of the centre, inside the head's half width of 0.062,
        // so the two join. The flag starts exactly at the top of the stem, 0.2 up, and slopes down
        // to 0.13.
        return new Sculpture("Note", meshCellSize: 0.017f)
            .Add("Tongue", blue, Ellipsoid(noteHead, new(0.062f, 0.048f, 0.035f)))
            .Add("Tongue", blue,
                Capsule(noteHead + new Vector3(0.05f, 0, 0), noteHead + new Vector3(0.05f, 0.2f, 0), 0.018f))
            .Add("Tongue", blue,
                Capsule(noteHead + new Vector3(0.05f, 0.2f, 0), noteHead + new Vector3(0.13f, 0.13f, 0), 0.022f));
    }
}
