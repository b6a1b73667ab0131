/*
 * Builds the models of things a Korvu wears or carries besides clothes, from scarves to wings. A
 * caller picks a factory by name and invokes it; the factory assembles sculptures from solid
 * shapes, ties each shape to a named bone of the rig and returns them as model parts. Shapes and
 * paint areas are distance functions that are negative inside, so a limit such as 0.84f - p.Y
 * keeps what lies above y = 0.84. Positions use the coordinates of Anatomy.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Accessories must fit over the thickest clothes.</summary>
public static class AccessoryModels
{
    static readonly Color Gold = Parse("#FBC437"), Red = Parse("#E0434B"), Steel = Parse("#B7C6D9"),
        DarkPurple = Parse("#3B3350"), OffWhite = Parse("#FFF8EA");

    /// <summary>
    /// Nothing is built until a factory is invoked, and each call makes new sculptures. Umbrella
    /// relies on this delay: static fields are initialised in textual order, so UmbrellaRotation
    /// below would still have its default value if the models were built here.
    /// </summary>
    public static readonly Dictionary<string, Func<IModelPart[]>> All = new()
    {
        ["Scarf"] = () =>
        {
            Color woolColor = Parse("#F2B632"), stripeColor = Parse("#D9473F");
            // Negative above y = 0.84, so the outline is hidden where the two neck bands overlap
            // but kept along the hanging end, which reaches down to y = 0.46.
            DistanceFunction neckArea = static p => 0.84f - p.Y;
            // Around the neck, sin(4 * angle) is zero at eight angles, and the paint is negative
            // where its absolute value is below 0.35, which gives eight stripes of about 10
            // degrees. In the second pattern, the value 1 keeps the stripes of the hanging end off
            // everything above y = 0.76.
            return [new Sculpture("Scarf", meshCellSize: 0.02f).HideOutlineWherePartsTouch(within: neckArea)
                .Add("Chest", woolColor,
                    NeckBand(radius: 0.3f, halfHeight: 0.09f).Turned(default, x: 10, z: -6)
                        .MovedBy(new(0, 0.9f, 0.03f)))
                .Add("Chest", woolColor,
                    NeckBand(radius: 0.27f, halfHeight: 0.07f).Turned(default, x: 8, z: 7)
                        .MovedBy(new(0, 0.97f, 0.03f)))
                .Paint(stripeColor, p => MathF.Abs(MathF.Sin(MathF.Atan2(p.X, p.Z) * 4)) * 0.1f - 0.035f)
                .Add("Chest", woolColor,
                    Strip(new(0.16f, 0.9f, 0.37f), new(0.25f, 0.46f, 0.46f), 0.07f, 0.11f), blendWidth: 0.02f)
                .Paint(stripeColor, p => p.Y < 0.76f ? MathF.Abs(MathF.Sin(p.Y * 24)) * 0.04f - 0.014f : 1)];
        },

        ["BellCollar"] = () => [new Sculpture("BellCollar", meshCellSize: 0.024f)
            .Add("Chest", Red, NeckRing(radius: 0.27f, tubeRadius: 0.05f))
            .Add("Chest", Gold, Ball(new(0, 0.85f, 0.37f), 0.1f))
            .Paint(DarkPurple, Flat.Line(0.022f, 0.022f, new(-0.06f, 0.83f), new(0.06f, 0.83f))
                .Or(Flat.Circle(0, 0.8f, 0.022f)).Within(p => 0.38f - p.Z))],

        ["Bandana"] = () =>
        {
            var clothColor = Parse("#E5484D");
            // A layer of the grown body is cut to a triangle, so the cloth follows the chest. The
            // growth of 0.125 keeps it outside the chest panel of the spacesuit, which is the
            // trunk grown by 0.11.
            var frontCloth = Anatomy.BodyWithoutHead.GrownBy(0.125f)
                .Within(Anatomy.OnFront(Flat.Polygon(new(-0.34f, 0.99f), new(0.34f, 0.99f), new(0, 0.58f))),
                    rounding: 0.03f)
                .Within(p => p.Y - 0.96f);
            var bandana = new Sculpture("Bandana", meshCellSize: 0.025f).HideOutlineWherePartsTouch()
                .Add("Chest", clothColor, NeckRing(radius: 0.26f, tubeRadius: 0.065f))
                .Add("Chest", clothColor, frontCloth, blendWidth: 0.03f);
            // The dots must fit a triangle that narrows downwards. At y = 0.87 its half width is
            // 0.34 * 0.29 / 0.41 = 0.24, and the outer dots reach 0.19 + 0.028 = 0.218.
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0, 0.68f), (-0.09f, 0.78f), (0.09f, 0.78f),
                (0, 0.87f), (0.19f, 0.87f), (-0.19f, 0.87f)])
                bandana.Paint(OffWhite, Anatomy.OnFront(Flat.Circle(x, y, 0.028f)));
            bandana.Paint(OffWhite,
                Anatomy.OnFront(Flat.Line(0.035f, 0.035f, new(-0.34f, 0.96f), new(0, 0.6f), new(0.34f, 0.96f))));
            return [bandana, new Sculpture("BandanaKnot", meshCellSize: 0.024f)
                .Add("Back", clothColor, Capsule(new(0.03f, 0.93f, -0.3f), new(0.17f, 0.8f, -0.42f), 0.04f, 0.055f)
                    .OnBothSides())];
        },

        ["Glasses"] = () =>
        {
            // The rims take x and y from the eye bone, but their z, the bridge and the side pieces
            // are fixed numbers, which must be adjusted by hand if the eye moves.
            var (eyePosition, frameColor) = (Anatomy.Rig["RightEye"], Parse("#F25C54"));
            // The turns pivot on the origin, so they must come before MovedBy to act about the
            // rim's own centre. The 20 degrees about y bring the inner edge to z = 0.6 and the
            // outer edge to 0.48, where the bridge and the side pieces meet them.
            var rim = Ring(default, 0.17f, 0.03f).Turned(default, x: 90).Turned(default, y: 20).Turned(default, x: -12)
                .MovedBy(eyePosition with { Z = 0.54f });
            return [new Sculpture("Glasses", meshCellSize: 0.018f).HideOutlineWherePartsTouch()
                .Add("Head", frameColor, rim.OnBothSides())
                .Add("Head", frameColor, Capsule(new(-0.1f, 1.44f, 0.6f), new(0.1f, 1.44f, 0.6f), 0.022f))
                .Add("Head", frameColor,
                    Capsule(new(0.4f, 1.44f, 0.48f), new(0.58f, 1.5f, 0.1f), 0.022f).OnBothSides())];
        },

        ["Backpack"] = () =>
        {
            Color bagColor = Parse("#B5713C"), strapColor = Parse("#7A4630"), rolledMatColor = Parse("#4F9D69");
            // The rolled mat fills y = 0.97 to 1.23, so its two paints apply only above 0.96. The
            // straps are a separate sculpture because they need weights that ignore the arms.
            // Their path has no depth limit, so it covers chest and back, and it ends at x = 0.6,
            // beyond the side of the trunk, so that the strap passes under the arm.
            return [new Sculpture("Backpack", meshCellSize: 0.029f)
                .Add("Back", bagColor, Box(new(0, 0.74f, -0.47f), new(0.34f, 0.32f, 0.19f), rounding: 0.1f))
                .Add("Back", strapColor,
                    Box(new(0, 0.62f, -0.66f), new(0.2f, 0.13f, 0.07f), rounding: 0.05f), blendWidth: 0.02f)
                .Add("Back", rolledMatColor, Capsule(new(-0.66f, 1.1f, -0.5f), new(0.66f, 1.1f, -0.5f), 0.13f))
                .Paint(strapColor, p => p.Y > 0.96f ? MathF.Abs(MathF.Abs(p.X) - 0.27f) - 0.035f : 1)
                .Paint(Parse("#CDE8B8"), p => p.Y > 0.96f ? 0.61f - MathF.Abs(p.X) : 1),
                new Sculpture("Straps", meshCellSize: 0.017f) { BoneWeights = Anatomy.WeightsWithoutArms }
                    .Add("Chest", strapColor, Anatomy.Trunk.GrownBy(0.115f).Within(p => p.Y - 0.97f)
                    .Within(Flat.Line(0.05f, 0.04f, new(0.2f, 1), new(0.2f, 0.76f), new(0.25f, 0.65f), new(0.6f, 0.5f))
                        .OnBothSides(), rounding: 0.03f))];
        },

        ["BoneNecklace"] = () =>
        {
            var boneColor = Parse("#FFF3DC");
            return [new Sculpture("BoneNecklace", meshCellSize: 0.02f)
                .Add("Chest", Parse("#7A4630"),
                    Ring(default, 0.3f, 0.026f).Turned(default, x: 24).MovedBy(new(0, 0.9f, 0.06f)))
                .Add("Chest", boneColor, Capsule(new(-0.1f, 0.73f, 0.41f), new(0.1f, 0.73f, 0.41f), 0.038f))
                .Add("Chest", boneColor, Ball(new(0.125f, 0.765f, 0.41f), 0.048f)
                    .Or(Ball(new(0.125f, 0.695f, 0.41f), 0.048f)).OnBothSides(), blendWidth: 0.02f)];
        },

        ["Headphones"] = () =>
        {
            Color shellColor = Parse("#35C3D6"), padColor = Parse("#2E3550");
            // The head band is an upright ring cut off below y = 1.5. The stretch must follow the
            // turn, or it would flatten the tube instead of the arch. The inside of the arch peaks
            // at 1.45 + 0.93 * 0.57 = 1.98, just above the skull at 1.96.
            return [new Sculpture("Headphones", meshCellSize: 0.027f)
                .Add("Head", padColor, Ring(default, 0.62f, 0.05f).Turned(default, x: 90)
                    .Stretched(default, new(1, 0.93f, 1))
                    .MovedBy(new(0, 1.45f, 0.04f)).Within(p => 1.5f - p.Y))
                .Add("Head", padColor,
                    Cylinder(default, bottomRadius: 0.2f, topRadius: 0.2f, halfHeight: 0.06f, rounding: 0.04f)
                        .Turned(default, z: 90).MovedBy(new(0.6f, 1.42f, 0.04f)).OnBothSides())
                .Add("Head", shellColor,
                    Cylinder(default, bottomRadius: 0.17f, topRadius: 0.17f, halfHeight: 0.07f, rounding: 0.05f)
                        .Turned(default, z: 90).MovedBy(new(0.68f, 1.42f, 0.04f)).OnBothSides())
                .Paint(OffWhite, Ball(new(0.78f, 1.42f, 0.04f), 0.075f).OnBothSides())];
        },

        ["Camera"] = () =>
        [
            new Sculpture("Camera", meshCellSize: 0.022f)
                .Add("Chest", DarkPurple, Box(new(0, 0.64f, 0.46f), new(0.17f, 0.11f, 0.07f), rounding: 0.035f))
                .Add("Chest", DarkPurple,
                    Box(new(0.01f, 0.76f, 0.46f), new(0.07f, 0.04f, 0.05f), rounding: 0.02f), blendWidth: 0.02f)
                .Add("Chest", Steel,
                    Cylinder(default, bottomRadius: 0.09f, topRadius: 0.085f, halfHeight: 0.05f, rounding: 0.02f)
                        .Turned(default, x: 90).MovedBy(new(0, 0.64f, 0.55f)))
                .Paint(Parse("#5BC0F0"), Flat.Circle(0, 0.64f, 0.055f).Within(p => 0.58f - p.Z))
                .Paint(Red, Flat.Circle(0.12f, 0.71f, 0.022f).Within(p => 0.5f - p.Z))
                .Add("Chest", Red, Capsule(new(0.15f, 0.72f, 0.44f), new(0.23f, 0.98f, 0.16f), 0.024f).OnBothSides()),
        ],

        ["Umbrella"] = () =>
        {
            Color canopyColor = Parse("#F0566B"), stripeColor = Parse("#FFF1DC");
            Vector3 canopyCenter = new(-0.62f, 1.86f, -0.62f);
            // Half an ellipsoid minus a smaller, lower one leaves a hollow shell. It is built
            // around the origin so that PlaceCanopy turns it about its own centre.
            var dome = Ellipsoid(default, new(0.66f, 0.42f, 0.66f)).Within(p => -p.Y, rounding: 0.02f)
                .Without(Ellipsoid(new(0, -0.08f, 0), new(0.57f, 0.36f, 0.57f)), rounding: 0.02f);
            DistanceFunction PlaceCanopy(DistanceFunction part) =>
                part.Turned(default, x: 28, z: 24).MovedBy(canopyCenter);
            // The stripes go through PlaceCanopy too, so they stay centred on the tilted dome.
            // Their function is negative in four of eight equal sectors, and the factor for the
            // distance from the axis changes its size but not its sign.
            return [new Sculpture("Umbrella", meshCellSize: 0.032f).Add("Back", canopyColor, PlaceCanopy(dome))
                .Paint(stripeColor,
                    PlaceCanopy(p => MathF.Sin(MathF.Atan2(p.X, p.Z) * 4) * 0.1f * MathF.Sqrt(p.X * p.X + p.Z * p.Z))),
                new Sculpture("Stick", meshCellSize: 0.022f).Add("Back", Parse("#8A5A3C"),
                    Capsule(Vector3.Transform(new(0, 0.5f, 0), UmbrellaRotation) + canopyCenter,
                        Vector3.Transform(new(0, -1.25f, 0), UmbrellaRotation) + canopyCenter, 0.038f))];
        },

        ["Medal"] = () =>
        [
            new Sculpture("Medal", meshCellSize: 0.017f)
                .Add("Chest", Parse("#3F74E0"),
                    Strip(new(0.24f, 0.98f, 0.2f), new(0.02f, 0.7f, 0.42f), 0.05f, 0.045f).OnBothSides())
                .Add("Chest", Gold,
                    Cylinder(default, bottomRadius: 0.13f, topRadius: 0.13f, halfHeight: 0.035f, rounding: 0.025f)
                        .Turned(default, x: 90).MovedBy(new(0, 0.62f, 0.44f)))
                .Paint(Parse("#E8941F"), Flat.Star(0, 0.62f, 0.085f).Within(p => 0.455f - p.Z)),
        ],

        ["JetPack"] = () =>
        {
            Color flameColor = Parse("#FF9A2E");
            // The first red paint covers the tank tops above y = 1.08. The yellow paint volume
            // sits 0.1 in front of the flame's axis, so it colours the front of the flame and
            // leaves the back orange.
            return [new Sculpture("JetPack", meshCellSize: 0.029f)
                .Add("Back", Steel, Capsule(new(0.44f, 0.62f, -0.42f), new(0.5f, 1.06f, -0.42f), 0.19f).OnBothSides())
                .Add("Back", DarkPurple, Box(new(0, 0.8f, -0.4f), new(0.3f, 0.14f, 0.1f), rounding: 0.04f))
                .Paint(Red, p => 1.08f - p.Y)
                .Add("Back", Red, Box(new(0.9f, 1.02f, -0.42f), new(0.26f, 0.13f, 0.045f), rounding: 0.04f)
                    .Turned(new(0.62f, 0.95f, -0.42f), z: 24)
                    .OnBothSides(), blendWidth: 0.02f)
                .Add("Back", DarkPurple,
                    Cylinder(new(0.44f, 0.42f, -0.42f), bottomRadius: 0.15f, topRadius: 0.1f, halfHeight: 0.06f,
                        rounding: 0.02f).OnBothSides())
                .Add("Back", flameColor,
                    Capsule(new(0.45f, 0.32f, -0.42f), new(0.56f, -0.04f, -0.42f), 0.13f, 0.02f).OnBothSides())
                .Paint(Parse("#FFE76A"), Capsule(new(0.45f, 0.34f, -0.32f), new(0.5f, 0.14f, -0.32f), 0.09f, 0.03f)
                    .OnBothSides())];
        },

        ["Wings"] = () => [Wing("Right"), Wing("Left")],

        ["SpiritFlame"] = () => [FloatingFlame("RightWing", 0.98f, Parse("#3FA7F5"), Parse("#D6F6FF")),
            FloatingFlame("LeftWing", -0.98f, Parse("#FF7A2E"), Parse("#FFE76A"))],
    };

    /// <summary>
    /// Repeats the angles of PlaceCanopy in a form that can turn the end points of the stick.
    /// Change both together, or the stick leaves the axis of the canopy.
    /// </summary>
    static readonly Quaternion UmbrellaRotation = Korvu.Engine.Scenes.Angles.ToRotation(new Vector3(28, 0, 24));

    static DistanceFunction NeckRing(float radius, float tubeRadius) =>
        Ring(default, radius, tubeRadius).Turned(default, x: 10).MovedBy(new(0, 0.93f, 0.02f));

    /// <summary>
    /// An upright band around the y axis. The radius is measured to the middle of the wall, and
    /// halfHeight includes the rounding of 0.05, so it must be larger than that.
    /// </summary>
    static DistanceFunction NeckBand(float radius, float halfHeight) => p =>
    {
        var distances = Vector2.Abs(new Vector2(MathF.Sqrt(p.X * p.X + p.Z * p.Z) - radius, p.Y))
            - new Vector2(0.012f, halfHeight - 0.05f);
        // The first term is the distance outside the rectangle, the second the negative depth
        // inside it, and subtracting 0.05 rounds the edges. With radius 0.3, a point at x = 0.362
        // and y = 0 gives 0.05 + 0 - 0.05 = 0, so it lies on the surface.
        return Vector2.Max(distances, Vector2.Zero).Length()
            + MathF.Min(MathF.Max(distances.X, distances.Y), 0) - 0.05f;
    };

    /// <summary>
    /// The side must be "Right" or "Left", because it is joined with "Wing" to name a bone of the
    /// rig. Feather tips are given for the right and mirrored for the left.
    /// </summary>
    static Sculpture Wing(string side)
    {
        Color white = Parse("#FFFDF6"), lightBlue = Parse("#BFE3F7");
        var wing = new Sculpture(side, meshCellSize: 0.029f);
        foreach (var (tipX, tipY, tipRadius, color) in (ReadOnlySpan<(float, float, float, Color)>)
            [(0.72f, 0.56f, 0.09f, lightBlue), (0.94f, 0.72f, 0.1f, lightBlue), (1.1f, 0.94f, 0.11f, white),
                (1.16f, 1.2f, 0.12f, white), (1.08f, 1.44f, 0.13f, white)])
        {
            // Halving the depth about z = -0.42 flattens the feather and also halves its backward
            // sweep, from 0.12 to 0.06.
            var feather = Capsule(new(0.2f, 0.92f, -0.4f), new(tipX, tipY, -0.52f), 0.09f, tipRadius)
                .Stretched(new(0.2f, 0.9f, -0.42f), new(1, 1, 0.5f));
            wing.Add(side + "Wing", color, side == "Left" ? feather.MirroredInX() : feather, blendWidth: 0.02f);
        }
        return wing;
    }

    static Sculpture FloatingFlame(string bone, float x, Color outerColor, Color innerColor)
    {
        // The sign mirrors the small sideways offsets, so the flame's first bend lies at 1.03 for
        // x = 0.98 and at -1.03 for x = -0.98.
        var outwardSign = MathF.Sign(x);
        return new Sculpture(bone, meshCellSize: 0.024f).Add(bone, outerColor, Ball(new(x, 1, 0.1f), 0.14f))
            .Add(bone, outerColor, Rope(0.12f, 0.015f, new(x, 1.04f, 0.1f), new(x + 0.05f * outwardSign, 1.2f, 0.1f),
                new(x - 0.02f * outwardSign, 1.36f, 0.1f)), blendWidth: 0.04f)
            .Add(bone, outerColor, Capsule(new(x - 0.06f * outwardSign, 1.02f, 0.1f),
                new(x - 0.13f * outwardSign, 1.22f, 0.1f), 0.07f, 0.012f), blendWidth: 0.04f)
            .Paint(innerColor, Ellipsoid(new(x, 0.97f, 0.22f), new(0.075f, 0.1f, 0.08f)));
    }
}
