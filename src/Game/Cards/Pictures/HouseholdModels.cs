/*
 * Sculpts small models from solids, each described by a distance function that is negative inside
 * the body. A recipe in All starts with Sculpt, joins colored solids with Add, colors regions with
 * Paint and ends with Build, which makes the mesh. The order of the calls counts: the turnip gets
 * its leaves after the purple paint, whose region reaches up over them, and the quilt is colored
 * everywhere before its seams and heart. The helpers below supply shapes and patterns that the
 * recipes share or that are too long to stand inside them.
 */
using Korvu.Engine.Modelling;
using Korvu.Game.Creatures.Modelling;
using static Korvu.Game.Cards.Pictures.PropModels;

namespace Korvu.Game.Cards.Pictures;

/// <summary>Models of household objects and small animals for the pictures of cards.</summary>
static class HouseholdModels
{
    /// <summary>Every part of a model needs a bone, even if it never moves.</summary>
    const string Bone = "Hips";

    /// <summary>
    /// The recipes share these colors, so a change spreads: Gold is the hard hat, the chicken and
    /// the duck at once. They must stand above QuiltColors, because static fields are initialized
    /// from top to bottom and the quilt would otherwise copy colors that are not set yet.
    /// </summary>
    static readonly Color Wood = Color.Parse("#C98A4E"), DarkBrown = Color.Parse("#7A3F46"),
        Steel = Color.Parse("#DCE6F5"), Gold = Color.Parse("#FFC93C"), Orange = Color.Parse("#F2883A"),
        Red = Color.Parse("#E2503F"), Pink = Color.Parse("#FF8FB5"), Cream = Color.Parse("#FFF0CF"),
        White = Color.Parse("#FFFDF8"), Blue = Color.Parse("#3F7FD8"),
        Green = Color.Parse("#6FBF4F"), Coal = Color.Parse("#4A3B4C");

    /// <summary>
    /// Three rows of three patches, beginning with the lowest row, indexed by column + 3 * row.
    /// There must be nine entries, since the index runs from 0 to 8. The point (0.5, -0.4) lies in
    /// column 2 and row 0 and so becomes Blue. Red stands first and last, which puts it in opposite
    /// corners.
    /// </summary>
    static readonly Color[] QuiltColors = [Red, Gold, Blue, Green, Pink, Orange, Color.Parse("#9C7BFF"),
        Color.Parse("#4EC7B8"), Red];

    /// <summary>
    /// Holds functions, so a model is sculpted only when its entry is called, and anew on each
    /// call. Stripes come from IEEERemainder, which measures from the nearest multiple and so works
    /// alike on both sides of zero: on the towel, x = 0.45 gives 0.03 - 0.07 = -0.04 and is
    /// painted, while x = 0.5 gives 0.01 and is not. Where stripes must not go, the function
    /// returns a positive number, as on the stool's legs and the bee's face. A region such as -0.3
    /// - p.Y is negative above y = -0.3 and leaves the hard hat a dome.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<Mesh>> All { get; } = new Dictionary<string, Func<Mesh>>
    {
        ["mittens"] = static () => Sculpt("Mittens")
            .Add(Bone, Red, Solids.Ellipsoid(new(0.42f, 0.2f, 0), new(0.35f, 0.5f, 0.2f))
                .Or(Solids.Capsule(new(0.56f, -0.1f, 0), new(0.9f, 0.16f, 0), 0.14f, 0.13f), 0.06f).OnBothSides())
            .Add(Bone, Cream, Solids.Cylinder(new(0.42f, -0.44f, 0), 0.3f, 0.27f, 0.15f, 0.06f).OnBothSides())
            .Paint(Cream, Flat.Heart(0.42f, 0.24f, 0.3f).OnBothSides()).Build(Anatomy.Rig),
        ["glove"] = static () => Sculpt("Glove")
            .Add(Bone, White, Solids.Ellipsoid(new(0, -0.1f, 0), new(0.4f, 0.38f, 0.17f)))
            .Add(Bone, White, Solids.Capsule(new(0.11f, 0.1f, 0), new(0.14f, 0.8f, 0), 0.115f)
                .Or(Solids.Capsule(new(0.28f, 0.05f, 0), new(0.42f, 0.64f, 0), 0.11f)).OnBothSides(), 0.05f)
            .Add(Bone, White, Solids.Capsule(new(0.28f, -0.26f, 0), new(0.72f, 0.06f, 0), 0.14f, 0.115f), 0.06f)
            .Add(Bone, Color.Parse("#D9DEEC"), Solids.Cylinder(new(0, -0.56f, 0), 0.36f, 0.31f, 0.13f, 0.05f))
            .Paint(Color.Parse("#AEB6CE"), Flat.Line(0.045f, 0.045f, new(0.15f, -0.1f), new(0.17f, 0.14f)).OnBothSides()
                .Or(Flat.Line(0.045f, 0.045f, new(0, -0.1f), new(0, 0.16f)))).Build(Anatomy.Rig),
        ["hardhat"] = static () => Sculpt("Hard Hat")
            .Add(Bone, Gold, Solids.Ellipsoid(new(0, -0.3f, 0), new(0.78f, 0.8f, 0.78f))
                .Within(static p => -0.3f - p.Y, 0.03f))
            .Add(Bone, Gold, Solids.Cylinder(new(0, -0.32f, -0.06f), 1, 0.96f, 0.07f, 0.06f), 0.03f)
            .Add(Bone, Color.Parse("#FFE08A"),
                Solids.Ellipsoid(new(0, -0.3f, 0), new(0.13f, 0.9f, 0.88f)).Within(static p => -0.25f - p.Y))
            .Add(Bone, Red, Solids.Cylinder(default, 0.17f, 0.17f, 0.05f, 0.03f).Turned(default, x: 90)
                .MovedBy(new(0, -0.02f, -0.84f))).Build(Anatomy.Rig),
        ["coal"] = static () => Sculpt("Coal")
            .Add(Bone, Coal, Solids.Box(default, new(0.62f, 0.5f, 0.4f), 0.14f).Turned(default, x: 20, y: 30, z: 24))
            .Add(Bone, Coal, Solids.Box(new(0.42f, -0.3f, -0.1f), new(0.34f, 0.3f, 0.3f), 0.1f)
                .Turned(new(0.42f, -0.3f, 0), y: 20, z: -30))
            .Add(Bone, Coal, Solids.Box(new(-0.46f, -0.32f, -0.1f), new(0.3f, 0.26f, 0.3f), 0.1f)
                .Turned(new(-0.46f, -0.3f, 0), y: 40, z: 14))
            .Paint(Color.Parse("#FF7A2A"), static p => GetDistanceToCrack(p) - 0.03f)
            .Paint(Color.Parse("#FFD84A"), static p => GetDistanceToCrack(p) - 0.012f).Build(Anatomy.Rig),
        ["spraycan"] = static () => Sculpt("Spray Can")
            .Add(Bone, Color.Parse("#FF5FA2"), Solids.Cylinder(new(0, -0.3f, 0), 0.43f, 0.43f, 0.62f, 0.05f))
            .Paint(Color.Parse("#FFD84A"), static p => MathF.Abs(p.Y + 0.3f + 0.1f * MathF.Sin(p.X * 9)) - 0.2f)
            .Add(Bone, Steel, Solids.Ellipsoid(new(0, 0.34f, 0), new(0.41f, 0.24f, 0.41f)))
            .Add(Bone, Cream, Solids.Cylinder(new(0, 0.72f, 0), 0.17f, 0.15f, 0.17f, 0.04f))
            .Paint(DarkBrown, Flat.Circle(0, 0.76f, 0.055f).Within(FrontHalf)).Build(Anatomy.Rig),
        ["turnip"] = static () => Sculpt("Turnip")
            .Add(Bone, Cream, Solids.Ellipsoid(new(0, -0.12f, 0), new(0.64f, 0.54f, 0.6f)))
            .Add(Bone, Cream,
                Solids.Rope(0.13f, 0.02f, new(0, -0.56f, 0), new(0.02f, -0.8f, 0), new(0.14f, -1, 0)), 0.08f)
            .Paint(Color.Parse("#B04FA8"), static p => 0.02f + 0.05f * MathF.Sin(p.X * 8) - p.Y)
            .Add(Bone, Green, Solids.Ellipsoid(default, new(0.15f, 0.42f, 0.08f)).Turned(default, z: -38)
                .MovedBy(new(0.3f, 0.68f, 0)).OnBothSides())
            .Add(Bone, Color.Parse("#8AD45F"), Solids.Ellipsoid(new(0, 0.76f, -0.05f), new(0.16f, 0.42f, 0.08f)))
            .Build(Anatomy.Rig),
        ["stool"] = static () => Sculpt("Stool")
            .Add(Bone, Wood, Solids.Capsule(new(-0.62f, 0.42f, -0.34f), new(0.6f, -0.85f, -0.34f), 0.085f))
            .Add(Bone, Wood, Solids.Capsule(new(0.62f, 0.42f, -0.2f), new(-0.6f, -0.85f, -0.2f), 0.085f))
            .Add(Bone, Red, Solids.Box(new(0, 0.44f, 0), new(0.74f, 0.09f, 0.5f), 0.07f))
            .Paint(Cream, static p => MathF.Abs(MathF.IEEERemainder(p.X, 0.42f)) - 0.07f + (p.Y < 0.33f ? 1 : 0))
            .Add(Bone, Gold, Solids.Ball(new(0, -0.21f, -0.42f), 0.09f)).Build(Anatomy.Rig),
        ["slippers"] = static () => Sculpt("Slippers")
            .Add(Bone, Pink, Solids.Ellipsoid(new(0.48f, -0.05f, 0), new(0.4f, 0.92f, 0.14f))
                .Turned(new(0.48f, 0, 0), z: -7).OnBothSides())
            .Paint(Cream, Flat.Oval(0.45f, -0.4f, 0.52f, 0.9f, counterclockwiseDegrees: -7)
                .OnBothSides().Within(FrontHalf))
            .Add(Bone, Pink, Solids.Ellipsoid(new(0.5f, 0.34f, -0.1f), new(0.43f, 0.5f, 0.26f))
                .Turned(new(0.48f, 0, 0), z: -7).OnBothSides())
            .Add(Bone, White, Solids.Ball(new(0.52f, 0.3f, -0.36f), 0.19f).OnBothSides()).Build(Anatomy.Rig),
        ["chicken"] = static () => Sculpt("Chicken")
            .Add(Bone, Gold, Solids.Ellipsoid(new(0, -0.2f, 0), new(0.4f, 0.5f, 0.3f))
                .Or(Solids.Capsule(new(0, 0.1f, 0), new(0.06f, 0.6f, 0), 0.16f, 0.2f), 0.14f))
            .Add(Bone, Gold, Solids.Ellipsoid(default, new(0.14f, 0.34f, 0.1f)).Turned(default, z: 34)
                .MovedBy(new(0.42f, -0.12f, 0)).OnBothSides(), 0.04f)
            .Add(Bone, Orange, Solids.Capsule(new(0.14f, -0.62f, 0), new(0.2f, -0.95f, 0), 0.06f)
                .Or(Solids.Ellipsoid(new(0.24f, -1, -0.06f), new(0.17f, 0.06f, 0.14f))).OnBothSides())
            .Add(Bone, Orange, Solids.Capsule(new(0.2f, 0.64f, -0.06f), new(0.56f, 0.68f, -0.1f), 0.1f, 0.03f)
                .Or(Solids.Capsule(new(0.2f, 0.54f, -0.06f), new(0.48f, 0.44f, -0.1f), 0.08f, 0.03f)))
            .Add(Bone, Red,
                Solids.Union(Solids.Ball(new(-0.12f, 0.82f, 0), 0.1f), Solids.Ball(new(0.04f, 0.9f, 0), 0.12f),
                    Solids.Ball(new(0.2f, 0.84f, 0), 0.1f),
                    Solids.Ellipsoid(new(0.2f, 0.36f, -0.12f), new(0.07f, 0.12f, 0.06f))))
            .Paint(White, Flat.Circle(0.06f, 0.66f, 0.085f).Within(FrontHalf))
            .Paint(Color.Ink, Flat.Circle(0.08f, 0.66f, 0.045f).Within(FrontHalf)).Build(Anatomy.Rig),
        ["ribbon"] = static () => Sculpt("Ribbon")
            .Add(Bone, Wood, Solids.Capsule(new(-0.9f, -0.9f, 0), new(-0.62f, -0.3f, 0), 0.07f, 0.055f))
            .Add(Bone, Pink, WavyRope(0.12f, new(-0.62f, -0.3f), new(0.95f, 0.3f), 0.12f, 0.5f, 17))
            .Build(Anatomy.Rig),
        ["scarf"] = static () => Sculpt("Scarf")
            .Add(Bone, Red, Solids.Capsule(new(-0.6f, 0.46f, 0), new(0.6f, 0.52f, 0), 0.25f))
            .Add(Bone, Red, Solids.Capsule(new(-0.62f, 0.12f, -0.08f), new(0.62f, 0.06f, -0.08f), 0.27f))
            .Add(Bone, Red, Solids.Box(new(0.36f, -0.5f, -0.2f), new(0.24f, 0.46f, 0.09f), 0.07f)
                .Turned(new(0.36f, 0, 0), z: 8))
            .Paint(Cream, static p =>
                (p.Y > -0.2f ? MathF.Abs(MathF.IEEERemainder(p.X + 0.2f * p.Y, 0.4f))
                    : MathF.Abs(MathF.IEEERemainder(p.Y, 0.36f))) - 0.075f).Build(Anatomy.Rig),
        ["quilt"] = static () => Sculpt("Quilt").Add(Bone, Red, Solids.Box(default, new(0.9f, 0.78f, 0.07f), 0.06f))
            .Paint(static p => QuiltColors[GetQuiltRowOrColumn(p.X, 0.6f) + 3 * GetQuiltRowOrColumn(p.Y, 0.52f)],
                Solids.Everywhere)
            .Paint(Cream, static p => MathF.Min(MathF.Abs(MathF.Abs(p.X) - 0.3f), MathF.Abs(MathF.Abs(p.Y) - 0.26f))
                - 0.028f).Paint(White, Flat.Heart(0, 0, 0.32f)).Build(Anatomy.Rig),
        ["cushion"] = static () => Sculpt("Cushion").Add(Bone, Red, Solids.Box(default, new(0.78f, 0.52f, 0.3f), 0.28f))
            .Paint(Color.Parse("#F2837A"),
                static p => MathF.Abs(MathF.Abs(p.Y) + MathF.Abs(p.X) * 0.3f - 0.42f) - 0.035f)
            .Add(Bone, Gold, Solids.Ball(new(0.74f, 0.48f, 0), 0.14f).Or(Solids.Ball(new(0.74f, -0.48f, 0), 0.14f))
                .OnBothSides()).Add(Bone, Gold, Solids.Ball(new(0, 0, -0.3f), 0.1f)).Build(Anatomy.Rig),
        ["doormat"] = static () => Sculpt("Doormat")
            .Add(Bone, Color.Parse("#B5713C"), Solids.Box(default, new(1, 0.64f, 0.07f), 0.05f))
            .Paint(DarkBrown, static p => MathF.Abs(MathF.Max(MathF.Abs(p.X) - 0.86f, MathF.Abs(p.Y) - 0.5f)) - 0.04f)
            .Paint(Cream, Flat.Oval(0, -0.12f, 0.44f, 0.34f)
                .Or(Flat.Oval(0.12f, 0.2f, 0.16f, 0.22f).Or(Flat.Oval(0.33f, 0.06f, 0.15f, 0.2f)).OnBothSides()))
                .Build(Anatomy.Rig),
        ["duck"] = static () => Sculpt("Duck")
            .Add(Bone, Gold, Solids.Ellipsoid(new(-0.05f, -0.35f, 0), new(0.72f, 0.46f, 0.5f))
                .Or(Solids.Capsule(new(-0.5f, -0.3f, 0), new(-0.86f, 0.02f, 0), 0.2f, 0.05f), 0.1f))
            .Add(Bone, Gold, Solids.Ball(new(0.3f, 0.38f, 0), 0.42f), 0.08f)
            .Add(Bone, Gold, Solids.Ellipsoid(default, new(0.36f, 0.2f, 0.12f)).Turned(default, z: 18)
                .MovedBy(new(-0.22f, -0.28f, -0.46f)), 0.02f)
            .Add(Bone, Orange, Solids.Ellipsoid(new(0.76f, 0.3f, -0.05f), new(0.24f, 0.1f, 0.18f)))
            .Paint(Color.Ink, Flat.Oval(0.42f, 0.48f, 0.13f, 0.18f).Within(FrontHalf))
            .Paint(White, Flat.Circle(0.4f, 0.53f, 0.035f).Within(FrontHalf)).Build(Anatomy.Rig),
        ["orb"] = static () => Sculpt("Orb")
            .Add(Bone, Gold, Solids.Cylinder(new(0, -0.78f, 0), 0.6f, 0.42f, 0.14f, 0.06f))
            .Add(Bone, Color.Parse("#9C7BFF"), Solids.Ball(new(0, 0.06f, 0), 0.76f))
            .Paint(Color.Parse("#D9C9FF"),
                Flat.Oval(-0.28f, 0.36f, 0.42f, 0.26f, counterclockwiseDegrees: 35).Within(FrontHalf))
            .Paint(Color.Parse("#FFE98A"), Flat.Star(0.16f, -0.1f, 0.3f).Or(Flat.Star(-0.3f, -0.24f, 0.14f))
                .Within(FrontHalf))
            .Build(Anatomy.Rig),
        ["bee"] = static () => Sculpt("Bee")
            .Add(Bone, Color.Parse("#CFEBFF"), Solids.Ellipsoid(default, new(0.3f, 0.52f, 0.08f)).Turned(default, z: 32)
                .MovedBy(new(-0.36f, 0.56f, 0.1f))
                .Or(Solids.Ellipsoid(default, new(0.3f, 0.52f, 0.08f)).Turned(default, z: -18)
                    .MovedBy(new(0.16f, 0.64f, 0.1f))))
            .Add(Bone, Gold, Solids.Ellipsoid(new(0, -0.15f, 0), new(0.86f, 0.56f, 0.5f)))
            .Paint(DarkBrown, static p => p.X > 0.3f || p.Y > 0.5f ? 1
                : MathF.Abs(MathF.IEEERemainder(p.X + 0.1f, 0.46f)) - 0.1f)
            .Add(Bone, DarkBrown,
                Solids.Rope(0.04f, 0.04f, new(0.56f, 0.26f, 0), new(0.66f, 0.56f, 0), new(0.82f, 0.64f, 0))
                    .Or(Solids.Ball(new(0.84f, 0.64f, 0), 0.08f)))
            .Paint(Color.Ink, Flat.Oval(0.44f, -0.04f, 0.13f, 0.2f).Or(Flat.Oval(0.7f, -0.04f, 0.11f, 0.18f))
                .Or(Flat.Arc(0.04f, 0.03f, new(0.48f, -0.26f), new(0.68f, -0.26f), 0.07f))
                .Within(FrontHalf)).Build(Anatomy.Rig),
        ["octopus"] = static () =>
        {
            // Needs a body with statements because the arms are added in a loop. The loop ignores
            // what Add returns and thus relies on Add changing this very sculpture.
            var octopus = Sculpt("Octopus").Add(Bone, Pink, Solids.Ellipsoid(new(0, 0.26f, 0), new(0.5f, 0.56f, 0.4f)));
            // Lists the ends of four arms; OnBothSides makes eight of them. The middle point of an
            // arm is derived from its end: (0.84, 0.72) gives (0.56, -0.04), so this arm first
            // runs outward and then bends up, while (0.34, -0.86) gives (0.25, -0.52) and hangs
            // down. The rope narrows from 0.16 to 0.09, and a red ball covers its end.
            foreach (var armEnd in (ReadOnlySpan<Vector3>)[new(0.84f, 0.72f, 0), new(1.02f, 0.1f, -0.05f),
                new(0.86f, -0.5f, -0.1f), new(0.34f, -0.86f, -0.12f)])
                octopus.Add(Bone, Pink,
                    Solids.Rope(0.16f, 0.09f, new(0.16f, -0.1f, 0),
                        new(armEnd.X * 0.62f + 0.04f, armEnd.Y * 0.3f - 0.26f, armEnd.Z), armEnd).OnBothSides(),
                        0.05f).Add(Bone, Red, Solids.Ellipsoid(armEnd, new(0.2f, 0.2f, 0.18f)).OnBothSides());
            // The order builds the face: pupils on the white of the eyes, then brows and mouth,
            // then the teeth, which the mouth would cover if it came later. The flat shapes have
            // no depth of their own, so Within(FrontHalf) keeps the face off the back of the head.
            return octopus.Paint(White, Flat.Oval(0.2f, 0.28f, 0.24f, 0.3f).OnBothSides().Within(FrontHalf))
                .Paint(Color.Ink, Flat.Oval(0.17f, 0.26f, 0.13f, 0.19f).OnBothSides().Within(FrontHalf))
                .Paint(Color.Ink, Flat.Line(0.07f, 0.05f, new(0.06f, 0.42f), new(0.36f, 0.52f)).OnBothSides()
                    .Or(Flat.Oval(0, -0.06f, 0.36f, 0.16f)).Within(FrontHalf))
                .Paint(White, Flat.Polygon(new(0.05f, 0.01f), new(0.13f, 0), new(0.09f, -0.11f))
                    .OnBothSides().Within(FrontHalf))
                .Build(Anatomy.Rig);
        },
        ["lid"] = static () => SculptLid("Lid").Build(Anatomy.Rig),
        ["platter"] = static () => SculptLid("Platter")
            .Add(Bone, Gold, Solids.Cylinder(new(0, -0.44f, 0), 0.9f, 1.05f, 0.06f, 0.05f)).Build(Anatomy.Rig),
        ["pot"] = static () => Sculpt("Pot")
            .Add(Bone, Steel, Solids.Cylinder(new(0, 0.1f, 0), 0.72f, 0.66f, 0.5f, 0.1f))
            .Add(Bone, Color.Parse("#9FB2CC"), Solids.Cylinder(new(0, -0.38f, 0), 0.78f, 0.78f, 0.06f, 0.05f))
            .Add(Bone, Red, Solids.Rope(0.08f, 0.08f, new(0.7f, 0.2f, 0), new(0.98f, 0.2f, 0), new(0.98f, -0.1f, 0),
                new(0.7f, -0.1f, 0)).OnBothSides())
            .Paint(Red, Flat.Heart(0, 0.08f, 0.42f).Within(FrontHalf)).Build(Anatomy.Rig),
        ["towel"] = static () => Sculpt("Towel")
            .Add(Bone, White, WavyRope(0.23f, new(-0.8f, -0.5f), new(0.85f, 0.4f), 0.2f, 0.2f, 8))
            .Paint(Blue, static p => MathF.Abs(MathF.IEEERemainder(p.X, 0.42f)) - 0.07f).Build(Anatomy.Rig),
        ["jaws"] = static () => Sculpt("Jaws")
            .Add(Bone, Pink, Solids.Box(new(0, 0.5f, 0), new(0.72f, 0.2f, 0.3f), 0.16f))
            .Add(Bone, Pink, Solids.Box(new(0, -0.5f, 0), new(0.72f, 0.2f, 0.3f), 0.16f))
            .Add(Bone, White,
                Solids.Union([.. Enumerable.Range(-2, 5)
                    .Select(static i => Solids.Capsule(new(i * 0.28f, 0.34f, -0.12f),
                        new(i * 0.28f, i % 2 == 0 ? -0.02f : 0.12f, -0.14f), 0.14f, 0.05f))]))
            .Add(Bone, White,
                Solids.Union([.. Enumerable.Range(-2, 4)
                    .Select(static i => Solids.Capsule(new(i * 0.28f + 0.14f, -0.34f, -0.12f),
                        new(i * 0.28f + 0.14f, -0.08f, -0.14f), 0.14f, 0.05f))])).Build(Anatomy.Rig),
        ["curtain"] = static () => Sculpt("Curtain")
            .Add(Bone, Red, Solids.Box(new(0, -0.1f, 0), new(0.95f, 0.8f, 0.1f), 0.08f))
            .Paint(Color.Parse("#A62F3F"),
                static p => MathF.Abs(MathF.IEEERemainder(p.X + 0.04f * MathF.Sin(p.Y * 4), 0.38f)) - 0.07f)
            .Add(Bone, Gold, Solids.Capsule(new(-0.98f, 0.74f, 0), new(0.98f, 0.74f, 0), 0.09f))
            .Paint(Gold, static p => p.Y + 0.78f).Build(Anatomy.Rig),
    };

    /// <summary>
    /// Returns the sculpture unbuilt, so that the platter can still add its golden dish before
    /// Build. Within keeps the part of the ellipsoid above y = -0.4, which leaves a dome up to y =
    /// 0.44. The ring runs along the cut edge, and the knob reaches down to y = 0.37, so it sinks
    /// into the dome instead of floating above it.
    /// </summary>
    static Sculpture SculptLid(string name) => Sculpt(name)
        .Add(Bone, Steel, Solids.Ellipsoid(new(0, -0.4f, 0), new(0.84f, 0.84f, 0.8f))
            .Within(static p => -0.4f - p.Y, 0.03f))
        .Paint(White, Flat.Oval(-0.36f, -0.02f, 0.2f, 0.36f, counterclockwiseDegrees: -28).Within(FrontHalf))
        .Add(Bone, Steel, Solids.Ring(new(0, -0.4f, 0), 0.84f, 0.06f))
        .Add(Bone, DarkBrown, Solids.Ball(new(0, 0.52f, 0), 0.15f));

    /// <summary>
    /// Lays a rope along the line between the two points and makes it swing up and down, while its
    /// radius shrinks to three quarters. The end phase is in radians and sets the number of waves:
    /// 17 gives the ribbon about 2.7 of them, and 8 gives the towel about 1.3.
    /// </summary>
    static DistanceFunction WavyRope(float startRadius, Vector2 from, Vector2 to,
        float startAmplitude, float endAmplitude,
        float endPhase) =>
        Solids.Rope(startRadius, startRadius * 0.75f, [.. Enumerable.Range(0, 41).Select(i =>
        {
            // The 41 points make 40 steps, so the fraction reaches both 0 and 1. Dividing by 40f
            // matters: with whole numbers it would stay 0 up to the last point.
            var (fraction, point) = (i / 40f, Vector2.Lerp(from, to, i / 40f));
            // Lets the ribbon swing wider toward its loose end, from 0.12 to 0.5, whereas the
            // towel passes 0.2 twice and keeps an even wave.
            var amplitude = float.Lerp(startAmplitude, endAmplitude, fraction);
            // The sine is 0 at the start, so the ribbon begins at the height of its stick's tip.
            // The cosine moves the rope in depth by up to 0.1, which keeps the wave from lying in
            // one plane. Halfway along the ribbon the phase is 8.5, which gives y = 0.31 * 0.80 =
            // 0.25 and z = -0.06.
            return new Vector3(point.X, point.Y + amplitude * MathF.Sin(fraction * endPhase),
                0.1f * MathF.Cos(fraction * endPhase));
        })]);

    /// <summary>
    /// Returns a negative number for points in the front half, as a <see cref="DistanceFunction"/> does for points
    /// inside a body.
    /// </summary>
    static float FrontHalf(Vector3 p) => p.Z;

    /// <summary>
    /// Adding 1.5 centers the middle patch on zero: with a patch size of 0.6, positions from -0.3
    /// up to 0.3 give 1. The seams in the quilt's recipe lie at half a patch, 0.3 and 0.26, and
    /// must change along with the sizes. At the edge, 0.9 / 0.6 + 1.5 is 3, which Clamp brings back
    /// to 2; otherwise the index would slip into the next row or past the end of QuiltColors.
    /// </summary>
    static int GetQuiltRowOrColumn(float position, float patchSize) =>
        Math.Clamp((int)MathF.Floor(position / patchSize + 1.5f), 0, 2);

    /// <summary>
    /// Is 0 where the two sines cancel out and at most 0.2, so it only resembles a distance. It is
    /// never negative; the coal subtracts a width to get a region to paint, 0.03 for orange and
    /// then 0.012 for a yellow core inside it. At the origin the result is 0.1 * sin(1.2) = 0.093,
    /// which stays unpainted. The inner sine and cosine bend the cracks, and p.Z makes them vary
    /// with depth.
    /// </summary>
    static float GetDistanceToCrack(Vector3 p) =>
        MathF.Abs(MathF.Sin(p.X * 6 + MathF.Sin(p.Y * 7) * 1.3f)
            + MathF.Sin(p.Y * 6.3f + MathF.Cos(p.Z * 6) * 1.2f)) * 0.1f;
}
