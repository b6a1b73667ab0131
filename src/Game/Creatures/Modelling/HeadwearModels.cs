using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Hats and other headwear. They must not touch the ears or cover the face.</summary>
public static class HeadwearModels
{
    /// <summary>The bones of headwear. The tip swings when the head moves.</summary>
    const string Hat = "Hat", Tip = "HatTip";

    static readonly Color Gold = Parse("#FBC437"), Red = Parse("#E0434B"), Leaf = Parse("#5FA84C"),
        Linen = Parse("#FFF8EA"), Dusk = Parse("#3B3350");

    public static readonly Dictionary<string, Func<IModelPart[]>> All = new()
    {
        ["Headband"] = () =>
        [
            CreateSculpture(0.02f).Add(Hat, Red, Rim(1.72f, 0.1f, 0.065f, 0.05f))
                .Paint(Linen, Anatomy.OnFront(Flat.Circle(0, 1.725f, 0.04f)))
                .Add(Hat, Red, Ellipsoid(new(0, 1.67f, -0.5f), new(0.07f, 0.06f, 0.06f)), 0.02f)
                .Add("HatTail", Red, Strip(new(0.05f, 1.66f, -0.52f), new(0.5f, 1.36f, -0.76f), 0.035f, 0.075f), 0.02f)
                .Add("HatTail", Red, Strip(new(0, 1.66f, -0.52f), new(0.22f, 1.18f, -0.74f), 0.035f, 0.07f), 0.02f),
        ],

        ["Beanie"] = () => [Beanie()],

        ["StrawHat"] = () =>
        {
            var straw = Parse("#F2CB6B");
            return [CreateSculpture(0.029f)
                .Add(Hat, straw, Cylinder(new(0, 1.94f, -0.02f), 0.74f, 0.1f, 0.17f, 0.035f)
                    .Turned(new(0, 1.8f, 0), x: -6))
                .Paint(Parse("#D49A3E"), p => MathF.Abs(DistanceFromAxis(p) - 0.6f) - 0.02f)
                .Paint(Parse("#D49A3E"), p => MathF.Abs(DistanceFromAxis(p) - 0.46f) - 0.015f)
                .Paint(Red, p => MathF.Abs(DistanceFromAxis(p) - 0.3f) - 0.045f)];
        },

        ["FlowerCrown"] = FlowerCrown,

        ["PotLid"] = () =>
        {
            Color steel = Parse("#B7C6D9"), dark = Parse("#7F90AA");
            return [CreateSculpture()
                .Add(Hat, steel, Ellipsoid(new(0, 1.84f, -0.02f), new(0.52f, 0.2f, 0.5f)).And(p => 1.83f - p.Y, 0.03f))
                .Add(Hat, dark, Ring(new(0, 1.84f, -0.02f), 0.5f, 0.04f), 0.01f)
                .Add(Hat, dark, Capsule(new(0, 2, -0.02f), new(0, 2.1f, -0.02f), 0.045f, 0.04f), 0.02f)
                .Add(Hat, Parse("#3F3A55"), Ellipsoid(new(0, 2.13f, -0.02f), new(0.11f, 0.055f, 0.11f)), 0.02f)];
        },

        ["PropellerCap"] = PropellerCap,

        ["PartyHat"] = () =>
        {
            var cone = Capsule(new(0.06f, 1.92f, 0), new(0.2f, 2.5f, -0.04f), 0.24f, 0.03f);
            return [CreateSculpture()
                .Add(Hat, Parse("#4CB8E8"), cone.And(BehindPlane(new(0.05f, 1.88f, 0), new(-0.24f, -1, 0)), 0.03f))
                .Paint(Parse("#FFD94F"), p =>
                    MathF.Abs(MathF.Sin((p.Y * 0.97f + p.X * 0.24f) * 17 + MathF.Atan2(p.X - 0.1f, p.Z)))
                        * 0.05f - 0.018f)
                .Add(Tip, Parse("#FF6FA3"), Ball(new(0.2f, 2.53f, -0.04f), 0.095f))
                .Add(Hat, Parse("#FF6FA3"),
                    Ring(default, 0.25f, 0.03f).Turned(default, z: -13).MovedBy(new(0.055f, 1.9f, 0)))];
        },

        ["JesterHat"] = JesterHat,

        ["GraduateCap"] = () =>
        [
            CreateSculpture().Add(Hat, Dusk, Anatomy.Skull.GrownBy(0.05f).And(p => 1.78f - p.Y, 0.03f))
                .Add(Hat, Parse("#4B4268"),
                    Box(default, new(0.47f, 0.04f, 0.47f), 0.025f).Turned(default, y: 45).Turned(default, x: 8)
                    .MovedBy(new(0, 2.05f, -0.02f)), 0.01f)
                .Add(Hat, Gold, Ellipsoid(new(0, 2.1f, -0.02f), new(0.045f, 0.025f, 0.045f)))
                .Add(Hat, Gold,
                    Rope(0.018f, 0.018f, new(0, 2.11f, 0), new(-0.42f, 2.06f, 0.2f), new(-0.45f, 1.92f, 0.22f)))
                .Add(Tip, Gold, Capsule(new(-0.45f, 1.9f, 0.22f), new(-0.455f, 1.74f, 0.22f), 0.035f, 0.055f), 0.01f),
        ],

        ["FeatherCap"] = () =>
        {
            Color green = Parse("#4B9B5A"), feather = Parse("#FF6B4A");
            return [CreateSculpture()
                .Add(Hat, green, Anatomy.Skull.GrownBy(0.055f).And(p => 1.8f - p.Y - p.Z * 0.1f, 0.03f))
                .Add(Hat, green, Capsule(new(0, 1.98f, -0.1f), new(0, 1.88f, 0.26f), 0.2f, 0.12f)
                    .Stretched(new(0, 1.9f, 0), new(1.2f, 0.75f, 1)), 0.1f)
                .Add(Hat, Parse("#2F6E47"), Rim(1.83f, -0.1f, 0.06f, 0.085f), 0.01f)
                .Add(Tip, feather, Capsule(new(0.3f, 1.9f, 0.1f), new(0.44f, 2.2f, -0.02f), 0.035f)
                    .Or(Ellipsoid(new(0.49f, 2.37f, -0.09f), new(0.1f, 0.25f, 0.05f))
                        .Turned(new(0.49f, 2.37f, -0.09f), x: -22, z: -16), 0.06f))
                .Paint(Parse("#FFB08A"), Flat.Line(0.024f, 0.01f, new(0.43f, 2.2f), new(0.55f, 2.54f))
                    .And(p => 2.18f - p.Y))];
        },

        ["TopHat"] = () =>
        [
            CreateSculpture().Add(Hat, Dusk, Cylinder(new(0, 2.12f, -0.02f), 0.3f, 0.35f, 0.25f, 0.04f))
                .Add(Hat, Dusk, Cylinder(new(0, 1.89f, -0.02f), 0.52f, 0.5f, 0.035f, 0.03f), 0.03f)
                .Paint(Parse("#B04BD1"), p => MathF.Abs(p.Y - 1.985f) - 0.055f)
                .Paint(Parse("#6A5E8C"), p => p.Y > 2.2f && DistanceFromAxis(p) < 0.25f ? -1 : 1),
        ],

        ["Horns"] = () => [CreateSculpture()
            .Add(Hat, Parse("#D8343F"),
                Rope(0.11f, 0.025f, new(0.2f, 1.86f, 0.12f), new(0.33f, 2.04f, 0.14f), new(0.38f, 2.2f, 0.1f),
                    new(0.33f, 2.36f, 0.06f)).OnBothSides())
            .Paint(Parse("#FF8A5C"), p => p.Y < 2.2f ? MathF.Abs(MathF.Sin(p.Y * 30)) * 0.03f - 0.008f : -1)],

        ["AntlerCrown"] = AntlerCrown,

        ["Crown"] = () =>
        {
            var crown = Cylinder(new(0, 2.02f, 0), 0.3f, 0.38f, 0.17f, 0.02f)
                .Without(Cylinder(new(0, 2.1f, 0), 0.24f, 0.33f, 0.2f, 0))
                .Without(CrownGaps, 0.02f);
            var crownWithJewels = CreateSculpture(0.021f).Add(Hat, Gold, crown)
                .Add(Hat, Parse("#E89B23"), Ring(new(0, 1.88f, 0), 0.31f, 0.045f));
            for (var i = 0; i < 5; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 5);
                crownWithJewels.Add(Hat, i % 2 == 0 ? Red : Parse("#3F8CF0"),
                    Ellipsoid(new(0.34f * sine, 1.98f, 0.34f * cosine), new(0.045f, 0.055f, 0.045f)))
                    .Add(Hat, Gold, Ball(new(0.385f * sine, 2.21f, 0.385f * cosine), 0.045f), 0.02f);
            }
            return [crownWithJewels];
        },

        ["Halo"] = () =>
            [CreateSculpture().Add(Hat, Parse("#FFE36B"),
                Ring(default, 0.34f, 0.05f).Turned(default, x: -14).MovedBy(new(0, 2.26f, -0.04f)))
                .Paint(Parse("#FFF9D8"), Ring(default, 0.335f, 0.03f).Turned(default, x: -14)
                    .MovedBy(new(0, 2.29f, -0.04f)))],
    };

    static Sculpture CreateSculpture(float cellSize = 0.025f) => new(Hat, cellSize) { AreaWithoutOutline = Everywhere };

    /// <summary>A rounded band around the head. With a positive tilt, its front is higher than its back.</summary>
    static Solid Rim(float height, float tilt, float halfWidth, float thickness) => p =>
    {
        var (outwards, up) = (Anatomy.Skull(p), (p.Y - height - p.Z * tilt) * thickness / halfWidth);
        return MathF.Sqrt(outwards * outwards + up * up) - thickness;
    };

    static float DistanceFromAxis(Vector3 p) => MathF.Sqrt(p.X * p.X + (p.Z + 0.02f) * (p.Z + 0.02f));

    static Sculpture Beanie()
    {
        Color wool = Parse("#F07F3C"), rim = Parse("#FFE2B0");
        return CreateSculpture()
            .Add(Hat, wool, Anatomy.Skull.GrownBy(0.06f).Or(Ball(new(0, 1.86f, -0.06f), 0.34f), 0.1f)
                .And(p => 1.76f - p.Y + p.Z * 0.12f, 0.03f))
            .Paint(Parse("#D15A3A"), p => MathF.Abs(p.Y - 1.98f) - 0.04f)
            .Add(Hat, rim, Rim(1.78f, 0.12f, 0.08f, 0.1f), 0.01f)
            .Add(Tip, rim, Ball(new(0, 2.25f, -0.06f), 0.13f), 0.02f);
    }

    static IModelPart[] FlowerCrown()
    {
        var crown = CreateSculpture(0.021f)
            .Add(Hat, Leaf, Ring(default, 0.43f, 0.045f).Stretched(default, new(1, 1, 0.92f)).Turned(default, x: 6)
                .MovedBy(new(0, 1.79f, 0)));
        Color[] flowerColors = [Parse("#FF7FA8"), Parse("#FFF3F6"), Parse("#FFB03B"), Parse("#9C7BF0"),
            Parse("#FFF3F6"), Parse("#FF7FA8"), Parse("#FFB03B"), Parse("#9C7BF0")];
        for (var i = 0; i < flowerColors.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos((i + 0.5f) * MathF.Tau / flowerColors.Length);
            Vector3 outwards = new(sine, 0.35f, cosine),
                middle = new(0.45f * sine, 1.81f - cosine * 0.045f, 0.42f * cosine),
                alongCrown = new(cosine, 0, -sine);
            for (var petal = 0; petal < 5; petal++)
            {
                var (up, side) = MathF.SinCos(petal * MathF.Tau / 5);
                crown.Add(Hat, flowerColors[i],
                    Ball(middle + alongCrown * side * 0.06f + Vector3.UnitY * up * 0.06f + outwards * 0.02f, 0.046f));
            }
            crown.Add(Hat, flowerColors[i] == flowerColors[2] ? Linen : Gold, Ball(middle + outwards * 0.055f, 0.035f));
        }
        return [crown];
    }

    static IModelPart[] PropellerCap()
    {
        Color red = Red, blue = Parse("#3F8CF0"), yellow = Parse("#FFD23F");
        return [CreateSculpture().Add(Hat, red, Anatomy.Skull.GrownBy(0.05f).And(p => 1.78f - p.Y, 0.03f))
            .Paint(blue, p => MathF.Abs(MathF.Abs(MathF.Atan2(p.X, p.Z)) - MathF.PI / 2) - MathF.PI / 4)
            .Paint(yellow, p => p.Z > 0 ? 1 : MathF.Abs(p.X) + p.Z)
            .Add(Hat, yellow, Ellipsoid(new(0, 1.8f, 0.42f), new(0.33f, 0.04f, 0.26f))
                .Turned(new(0, 1.8f, 0.4f), x: 10), 0.02f)
            .Add(Hat, Dusk, Capsule(new(0, 1.98f, 0), new(0, 2.14f, 0), 0.025f))
            .Add(Tip, yellow, Ellipsoid(new(0.19f, 2.15f, 0), new(0.19f, 0.035f, 0.07f))
                .Turned(new(0.19f, 2.15f, 0), x: 24).OnBothSides())
            .Add(Tip, red, Ball(new(0, 2.16f, 0), 0.05f))];
    }

    static IModelPart[] JesterHat()
    {
        Color leftColor = Parse("#7B4BD6"), rightColor = Parse("#2FB6A0");
        var hat = CreateSculpture().Add(Hat, rightColor, Anatomy.Skull.GrownBy(0.05f).And(p => 1.77f - p.Y, 0.03f))
            .Add(Tip, rightColor, Rope(0.22f, 0.06f, new(0.14f, 1.98f, 0), new(0.4f, 2.26f, 0), new(0.68f, 2.22f, 0),
                new(0.8f, 2, 0.02f)), 0.06f)
            .Add(Tip, rightColor, Rope(0.22f, 0.06f, new(-0.14f, 1.98f, 0), new(-0.4f, 2.26f, 0), new(-0.68f, 2.22f, 0),
                new(-0.8f, 2, 0.02f)), 0.06f)
            .Paint(leftColor, p => p.X).Add(Tip, Gold, Ball(new(0.81f, 1.94f, 0.02f), 0.075f).OnBothSides());
        hat.Add(Hat, Gold, Rim(1.79f, 0, 0.055f, 0.09f), 0.01f);
        return [hat];
    }

    static IModelPart[] AntlerCrown()
    {
        var wood = Parse("#A26A42");
        return [CreateSculpture(0.024f)
            .Add(Hat, wood, Rope(0.065f, 0.035f, new(0.17f, 1.88f, 0.04f), new(0.34f, 2.18f, 0),
                new(0.62f, 2.4f, -0.02f), new(0.66f, 2.68f, 0))
            .OnBothSides())
            .Add(Hat, wood, Capsule(new(0.34f, 2.18f, 0), new(0.26f, 2.48f, 0.02f), 0.05f, 0.025f)
            .Or(Capsule(new(0.58f, 2.36f, -0.02f), new(0.86f, 2.46f, 0), 0.045f, 0.025f)).OnBothSides(), 0.03f)
            .Add(Hat, Leaf, Ring(new(0, 1.87f, 0), 0.35f, 0.055f))
            .Add(Hat, Parse("#86C95A"),
                Ellipsoid(new(0.22f, 1.93f, 0.3f), new(0.11f, 0.035f, 0.06f))
                    .Turned(new(0.2f, 1.9f, 0.3f), z: 24, y: 30)
                .OnBothSides())
            .Add(Hat, Red, Ball(new(0.06f, 1.9f, 0.4f), 0.05f).OnBothSides())];
    }

    /// <summary>The gaps between the five spikes of a crown.</summary>
    static float CrownGaps(Vector3 p)
    {
        var angleInSpikes = (MathF.Atan2(p.X, p.Z) / MathF.Tau + 1) * 5;
        var distanceFromSpike = MathF.Abs(angleInSpikes - MathF.Round(angleInSpikes));
        return 2.21f - distanceFromSpike * 0.38f - p.Y;
    }
}
