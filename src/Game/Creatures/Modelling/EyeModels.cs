/*
 * Maps names to factories that build the parts of a face. Most entries describe a right eye once
 * in an EyePair, let AddBothEyes mirror it and end with Build; their shapes are measured from the
 * eye's centre. Wink, Cyber and ThirdEye also need parts that EyePair does not make, so they
 * create those themselves. Callbacks such as DrawOnPupilLayer paint in head coordinates, which is
 * why they add the centre they receive.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Flat;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;

namespace Korvu.Game.Creatures.Modelling;

public static class EyeModels
{
    // A negative downwardBend raises the middle of an arc.
    static readonly DistanceFunction FriendlyBrow =
        Arc(0.045f, 0.02f, new(-0.08f, 0.19f), new(0.07f, 0.18f), downwardBend: -0.03f);

    /// <summary>
    /// The values are factories, so each call makes new parts. HalfSpace covers the side its normal
    /// points away from, so a downward normal makes a lid that covers the top of the eye. In Fierce
    /// the lid's edge is y = 0.045 + 0.45x: 0 at x = -0.1, near the nose, and 0.09 at x = 0.1,
    /// hence the slant. Hypno shrinks iris and pupil to 1% because its spiral takes their place.
    /// Starry turns the usual highlights off and paints its own.
    /// </summary>
    public static readonly Dictionary<string, Func<IModelPart[]>> All = new()
    {
        ["Bright"] = () => new EyePair { Brow = FriendlyBrow, Shape = Oval(0, 0, 0.23f, 0.31f), IrisScale = 1.08f }
            .AddBothEyes(Parse("#4BA3E8")).Build(),

        ["Sleepy"] = () => new EyePair
        {
            Eyelid = HalfSpace(new(0, 0.01f, 0), new(0.14f, -1, 0)), PupilOffset = new(-0.01f, -0.03f),
            Brow = Line(0.045f, 0.02f, new(-0.08f, 0.13f), new(0.08f, 0.1f)),
        }.AddBothEyes(Parse("#8E7CC3")).Build(),

        ["Puppy"] = () => new EyePair
        {
            Shape = Oval(0, 0, 0.27f, 0.3f), IrisScale = 1.35f, PupilOffset = new(-0.005f, 0.01f),
            Brow = Line(0.045f, 0.025f, new(-0.09f, 0.23f), new(0.07f, 0.17f)),
            DrawOnPupilLayer = (pupil, center) =>
                pupil.Paint(Parse("#7A4A3A"), Oval(center.X, center.Y - 0.075f, 0.13f, 0.1f)
                        .Within(Oval(center.X, center.Y, 0.15f, 0.21f)))
                    .Paint(White, Circle(center.X + 0.045f, center.Y + 0.02f, 0.018f)),
        }.AddBothEyes(Parse("#4A2F33")).Build(),

        ["Focused"] = () => new EyePair
        {
            Eyelid = HalfSpace(new(0, 0.075f, 0), new(0, -1, 0)), IrisScale = 0.85f,
            Brow = Line(0.06f, 0.04f, new(-0.11f, 0.115f), new(0.1f, 0.135f)),
        }.AddBothEyes(Parse("#3FA27A")).Build(),

        ["Wink"] = () =>
        {
            // The left side does not go through AddEye, so it gets no pupil, brow or lid drawing.
            var eyes = new EyePair { Brow = FriendlyBrow, IrisScale = 1.05f }.AddEye("Right", Parse("#E8852F"));
            var center = new Vector2(Anatomy.Rig["LeftEye"].X, Anatomy.Rig["LeftEye"].Y);
            // The ends lie 0.03 below the eye's centre and the bend lifts the middle above them,
            // so the eye closes in a smiling arch.
            var closedEye = Arc(0.045f, 0.02f,
                center + new Vector2(-0.12f, -0.03f), center + new Vector2(0.12f, -0.03f), downwardBend: -0.1f);
            // Outwards is the negative x direction on the left side, so the lash points away from
            // the nose.
            var lash = Line(0.03f, 0.015f, center + new Vector2(-0.1f, -0.01f), center + new Vector2(-0.16f, 0.03f));
            return eyes.Add(HeadDrawing.Create("LeftEye", center, new(0.4f, 0.4f)).Paint(Ink, closedEye)
                .Paint(Ink, lash)).Build();
        },

        ["Crossed"] = () => new EyePair
        {
            Shape = Circle(0, 0, 0.135f), IrisScale = 0.62f, PupilOffset = new(-0.075f, -0.015f), Brow = FriendlyBrow,
        }.AddBothEyes(Parse("#5FB84E")).Build(),

        ["Teary"] = () => new EyePair
        {
            Shape = Oval(0, 0, 0.24f, 0.29f), IrisScale = 1.15f,
            Brow = Line(0.045f, 0.025f, new(-0.09f, 0.23f), new(0.07f, 0.16f)),
            DrawOnEye = (eye, center) => eye.Paint(Parse("#8FD8F5"), Oval(center.X, center.Y - 0.12f, 0.26f, 0.12f)),
        }.AddBothEyes(Parse("#4E7FD0")).Add(new Sculpture("Tears", 0.017f)
            .Add("Eyes", Parse("#7CCBF2"), Ellipsoid(new(0.33f, 1.23f, 0.41f), new(0.05f, 0.055f, 0.04f)))
            .Add("Eyes", Parse("#7CCBF2"),
                Capsule(new(0.33f, 1.24f, 0.42f), new(0.31f, 1.32f, 0.43f), 0.03f, 0.006f), 0.02f)).Build(),

        ["Fierce"] = () => new EyePair
        {
            Eyelid = HalfSpace(new(0, 0.045f, 0), new(0.45f, -1, 0)), IrisScale = 0.75f, White = Parse("#FFF0C2"),
            Brow = Line(0.075f, 0.035f, new(-0.14f, 0.02f), new(0.13f, 0.15f)),
        }.AddBothEyes(Parse("#E03C3C")).Build(),

        ["Starry"] = () => new EyePair
        {
            Shape = Oval(0, 0, 0.26f, 0.31f), IrisScale = 1.25f, Brow = FriendlyBrow, HasHighlights = false,
            DrawOnPupilLayer = (pupil, center) => pupil
                .Paint(Parse("#FFD94A"), Star(center.X, center.Y + 0.005f, 0.085f, innerRadiusRatio: 0.5f))
                .Paint(White, Circle(center.X - 0.045f, center.Y + 0.065f, 0.018f)),
        }.AddBothEyes(Parse("#7A52D6")).Build(),

        ["Cyber"] = CreateVisorWithEyes,

        ["Hypno"] = () => new EyePair
        {
            Shape = Circle(0, 0, 0.14f), IrisScale = 0.01f, HasHighlights = false, Brow = FriendlyBrow,
            DrawOnPupilLayer = (pupil, center) => pupil.Paint(Parse("#8A3FD1"), p => DistanceToSpiral(p, center)),
        }.AddBothEyes(Parse("#8A3FD1")).Build(),

        ["OddPair"] = () => new EyePair { Brow = FriendlyBrow }.AddEye("Right", Parse("#3FA9F5"), size: 1.12f)
            .AddEye("Left", Parse("#F5A524"), size: 0.84f).Build(),

        ["Ember"] = () => new EyePair
        {
            White = Parse("#FFE08A"),
            Shape = Oval(0, 0, 0.22f, 0.27f).Or(Polygon(new(0.02f, 0.12f), new(0.15f, 0.22f), new(0.11f, 0.02f))),
            IrisScale = 0.85f,
            Brow = Polygon(new(-0.1f, 0.15f), new(-0.02f, 0.2f), new(0.02f, 0.29f),
                new(0.07f, 0.21f), new(0.15f, 0.27f),
                    new(0.13f, 0.17f)),
            BrowColor = Parse("#FF6A2A"),
        }.AddBothEyes(Parse("#FF5A1F")).Build(),

        ["ThirdEye"] = CreateThreeEyes,
    };

    /// <summary>
    /// Negative on the arms of a spiral. The cosine repeats every 2π / 150, about 0.042, along a
    /// radius, so roughly three turns fit into the disc of radius 0.135.
    /// </summary>
    static float DistanceToSpiral(Vector3 p, Vector2 center)
    {
        var (x, y) = (p.X - center.X, p.Y - center.Y);
        var radius = MathF.Sqrt(x * x + y * y);
        // Atan2 jumps by a full turn at the negative x axis. The cosine has the same value on both
        // sides of that jump, so the spiral has no seam.
        var angle = radius * 150 - MathF.Atan2(y, x);
        // The cosine changes by up to 150 per unit of length. The factor 0.008 brings that to 1.2,
        // near the slope of a real distance, and Max ends the arms at the disc's edge.
        return MathF.Max((MathF.Cos(angle) + 0.05f) * 0.008f, radius - 0.135f);
    }

    static IModelPart[] CreateVisorWithEyes()
    {
        Color visorColor = Parse("#2C2F4A"), glowColor = Parse("#4DF3E8");
        // Leaves a shell 0.1 thick, from 0.04 below the skull's surface to 0.06 above it, between
        // the heights 1.31 and 1.63 and only in front, where z is above 0.1.
        var visorShape = Anatomy.Skull.GrownBy(0.06f).Within(p => MathF.Abs(p.Y - 1.47f) - 0.16f)
            .Within(p => 0.1f - p.Z)
            .Without(Anatomy.Skull.GrownBy(-0.04f));
        // Negative more than 0.13 from the middle height, so the lighter colour forms a rim 0.03
        // high along the upper and lower edges.
        var visor = new Sculpture("Visor", 0.021f).Add("Head", visorColor, visorShape)
            .Paint(Parse("#5B6290"), p => 0.13f - MathF.Abs(p.Y - 1.47f));
        // The eyes lie on the uncut outer surface of the visor, so this must grow the skull by the
        // same 0.06 as visorShape.
        var visorSurface = Anatomy.Skull.GrownBy(0.06f);
        return
        [
            visor,
            DrawEye("Right"), DrawEye("Left"),
        ];

        // The side completes a bone name, so it must be "Right" or "Left". The eye follows that
        // bone, while the visor follows the head.
        Drawing DrawEye(string side)
        {
            var center = Anatomy.Rig[side + "Eye"] + new Vector3(0, 0.05f, 0);
            return new Drawing(side, visorSurface, center, new Vector2(0.3f), offset: 0.012f)
            { BoneWeights = BoneWeights.ForSingleBone(side + "Eye") }
                .Paint(glowColor, Box(center, new(0.075f, 0.1f, 9), 0.04f))
                .Paint(White, Box(center + new Vector3(-0.025f, 0.035f, 0), new(0.025f, 0.03f, 9), 0.015f));
        }
    }

    static IModelPart[] CreateThreeEyes()
    {
        var gold = Parse("#F5C33B");
        // The third eye is low enough to be visible below most hats.
        var center = new Vector2(0, 1.655f);
        // Later paint covers earlier paint, so the third eye is painted from its largest shape to
        // its smallest. The gold remains visible as a ring (0.16 - 0.12) / 2 = 0.02 wide at the
        // sides. This eye is attached to the head bone and has no lid drawing.
        return new EyePair { Shape = Oval(0, 0, 0.2f, 0.25f), Eyelid = HalfSpace(new(0, 0.06f, 0), new(0, -1, 0)) }
            .AddBothEyes(Parse("#B14FD8"))
            .Add(HeadDrawing.Create("Head", center, new(0.4f, 0.4f), distanceFromHead: 0.01f)
                .Paint(Ink, Oval(0, center.Y, 0.19f, 0.25f)).Paint(gold, Oval(0, center.Y, 0.16f, 0.22f))
                .Paint(Ink, Oval(0, center.Y, 0.12f, 0.18f)).Paint(White, Oval(0, center.Y, 0.1f, 0.16f))
                .Paint(Parse("#B14FD8"), Circle(0, center.Y, 0.048f)).Paint(Ink, Circle(0, center.Y, 0.028f))
                .Paint(White, Circle(-0.02f, center.Y + 0.025f, 0.014f)))
            .Build();
    }
}
