/*
 * Maps the name of each piece of headwear to a function that models it anew on every call. The
 * functions start from CreateSculpture, add shapes bound to one of three bones and paint regions
 * onto them; longer models have their own methods below the table. Shapes and regions are distance
 * functions: negative means inside, and Within keeps only what is negative in its argument too. Y
 * points up and the face looks towards positive Z. Many hats are a grown skull cut off at a
 * height, with a band or ring laid over the cut edge.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Headwear must not touch the ears or cover the face.</summary>
public static class HeadwearModels
{
    /// <summary>
    /// Shapes that share a bone move together. Parts that should swing or spin on their own, such
    /// as pompoms, propeller blades and ribbon ends, go on the tip or tail bone.
    /// </summary>
    const string HatBone = "Hat", TipBone = "HatTip", TailBone = "HatTail";

    static readonly Color Gold = Parse("#FBC437"), Red = Parse("#E0434B"), LeafGreen = Parse("#5FA84C"),
        OffWhite = Parse("#FFF8EA"), DarkPurple = Parse("#3B3350");

    /// <summary>
    /// Keys are case-sensitive. Because the entries use index syntax, a repeated key would silently
    /// replace the earlier entry instead of throwing.
    /// </summary>
    public static readonly Dictionary<string, Func<IModelPart[]>> All = new()
    {
        ["Headband"] = () =>
        [
            CreateSculpture(0.02f)
                .Add(HatBone, Red, BandAroundHead(1.72f, riseTowardsFront: 0.1f, halfHeight: 0.065f, thickness: 0.05f))
                .Paint(OffWhite, Anatomy.OnFront(Flat.Circle(0, 1.725f, 0.04f)))
                .Add(HatBone, Red, Ellipsoid(new(0, 1.67f, -0.5f), new(0.07f, 0.06f, 0.06f)), blendWidth: 0.02f)
                .Add(TailBone, Red,
                    Strip(new(0.05f, 1.66f, -0.52f), new(0.5f, 1.36f, -0.76f), 0.035f, 0.075f), blendWidth: 0.02f)
                .Add(TailBone, Red,
                    Strip(new(0, 1.66f, -0.52f), new(0.22f, 1.18f, -0.74f), 0.035f, 0.07f), blendWidth: 0.02f),
        ],

        ["Beanie"] = () => [Beanie()],

        ["StrawHat"] = () =>
        {
            var straw = Parse("#F2CB6B");
            // The painted rings are measured from the upright hat axis, while the hat itself is
            // tilted by 6 degrees. The red ring covers distances 0.255 to 0.345, the other two lie
            // further out on the brim.
            return [CreateSculpture(0.029f)
                .Add(HatBone, straw,
                    Cylinder(new(0, 1.94f, -0.02f), bottomRadius: 0.74f, topRadius: 0.1f, halfHeight: 0.17f,
                        rounding: 0.035f).Turned(new(0, 1.8f, 0), x: -6))
                .Paint(Parse("#D49A3E"), p => MathF.Abs(DistanceFromHatAxis(p) - 0.6f) - 0.02f)
                .Paint(Parse("#D49A3E"), p => MathF.Abs(DistanceFromHatAxis(p) - 0.46f) - 0.015f)
                .Paint(Red, p => MathF.Abs(DistanceFromHatAxis(p) - 0.3f) - 0.045f)];
        },

        ["FlowerCrown"] = FlowerCrown,

        ["PotLid"] = () =>
        {
            Color steel = Parse("#B7C6D9"), darkSteel = Parse("#7F90AA");
            // Cutting the ellipsoid at 1.83, just below its centre, leaves a dome whose edge the
            // dark ring covers. The dome's top is at 1.84 + 0.2 = 2.04, so the handle starts at 2,
            // inside the steel, to leave no gap.
            return [CreateSculpture()
                .Add(HatBone, steel, Ellipsoid(new(0, 1.84f, -0.02f), new(0.52f, 0.2f, 0.5f))
                    .Within(p => 1.83f - p.Y, rounding: 0.03f))
                .Add(HatBone, darkSteel, Ring(new(0, 1.84f, -0.02f), 0.5f, 0.04f), blendWidth: 0.01f)
                .Add(HatBone, darkSteel, Capsule(new(0, 2, -0.02f), new(0, 2.1f, -0.02f), 0.045f, 0.04f),
                    blendWidth: 0.02f)
                .Add(HatBone, Parse("#3F3A55"),
                    Ellipsoid(new(0, 2.13f, -0.02f), new(0.11f, 0.055f, 0.11f)), blendWidth: 0.02f)];
        },

        ["PropellerCap"] = PropellerCap,

        ["PartyHat"] = () =>
        {
            var cone = Capsule(new(0.06f, 1.92f, 0), new(0.2f, 2.5f, -0.04f), 0.24f, 0.03f);
            // The phase grows along the leaning cone and with the angle around it, which turns
            // rings into a spiral. A full turn adds 2π, a whole number of periods, so there is no
            // seam where Atan2 jumps. The value is negative where |sin| is below 0.36, and stripes
            // repeat every π / 17, about 0.185, along the cone.
            DistanceFunction spiralStripe = p =>
                MathF.Abs(MathF.Sin((p.Y * 0.97f + p.X * 0.24f) * 17 + MathF.Atan2(p.X - 0.1f, p.Z)))
                    * 0.05f - 0.018f;
            // The half-space keeps the side above its point, since its direction points down along
            // the cone. The ring is turned by 13 degrees to match that slanted cut and hide its
            // edge.
            return [CreateSculpture()
                .Add(HatBone, Parse("#4CB8E8"),
                    cone.Within(HalfSpace(new(0.05f, 1.88f, 0), new(-0.24f, -1, 0)), rounding: 0.03f))
                .Paint(Parse("#FFD94F"), spiralStripe)
                .Add(TipBone, Parse("#FF6FA3"), Ball(new(0.2f, 2.53f, -0.04f), 0.095f))
                .Add(HatBone, Parse("#FF6FA3"),
                    Ring(default, 0.25f, 0.03f).Turned(default, z: -13).MovedBy(new(0.055f, 1.9f, 0)))];
        },

        ["JesterHat"] = JesterHat,

        ["GraduateCap"] = () =>
        [
            CreateSculpture()
                .Add(HatBone, DarkPurple, Anatomy.Skull.GrownBy(0.05f).Within(p => 1.78f - p.Y, rounding: 0.03f))
                .Add(HatBone, Parse("#4B4268"),
                    Box(default, new(0.47f, 0.04f, 0.47f), rounding: 0.025f)
                    .Turned(default, y: 45).Turned(default, x: 8).MovedBy(new(0, 2.05f, -0.02f)), blendWidth: 0.01f)
                .Add(HatBone, Gold, Ellipsoid(new(0, 2.1f, -0.02f), new(0.045f, 0.025f, 0.045f)))
                .Add(HatBone, Gold,
                    Rope(0.018f, 0.018f, new(0, 2.11f, 0), new(-0.42f, 2.06f, 0.2f), new(-0.45f, 1.92f, 0.22f)))
                .Add(TipBone, Gold,
                    Capsule(new(-0.45f, 1.9f, 0.22f), new(-0.455f, 1.74f, 0.22f), 0.035f, 0.055f), blendWidth: 0.01f),
        ],

        ["FeatherCap"] = () =>
        {
            Color green = Parse("#4B9B5A"), feather = Parse("#FF6B4A");
            // The cut and the band slope alike: the cut runs at 1.8 - 0.1 * Z and the band's
            // middle 0.03 above it. With a half height of 0.06 the band covers the edge all round,
            // so change both slopes together.
            return [CreateSculpture()
                .Add(HatBone, green,
                    Anatomy.Skull.GrownBy(0.055f).Within(p => 1.8f - p.Y - p.Z * 0.1f, rounding: 0.03f))
                .Add(HatBone, green, Capsule(new(0, 1.98f, -0.1f), new(0, 1.88f, 0.26f), 0.2f, 0.12f)
                    .Stretched(new(0, 1.9f, 0), new(1.2f, 0.75f, 1)), blendWidth: 0.1f)
                .Add(HatBone, Parse("#2F6E47"),
                    BandAroundHead(1.83f, riseTowardsFront: -0.1f, halfHeight: 0.06f, thickness: 0.085f),
                    blendWidth: 0.01f)
                .Add(TipBone, feather, Capsule(new(0.3f, 1.9f, 0.1f), new(0.44f, 2.2f, -0.02f), 0.035f)
                    .Or(Ellipsoid(new(0.49f, 2.37f, -0.09f), new(0.1f, 0.25f, 0.05f))
                        .Turned(new(0.49f, 2.37f, -0.09f), x: -22, z: -16), blendWidth: 0.06f))
                .Paint(Parse("#FFB08A"), Flat.Line(0.024f, 0.01f, new(0.43f, 2.2f), new(0.55f, 2.54f))
                    .Within(p => 2.18f - p.Y))];
        },

        ["TopHat"] = () =>
        [
            CreateSculpture()
                .Add(HatBone, DarkPurple, Cylinder(new(0, 2.12f, -0.02f), bottomRadius: 0.3f, topRadius: 0.35f,
                    halfHeight: 0.25f, rounding: 0.04f))
                .Add(HatBone, DarkPurple, Cylinder(new(0, 1.89f, -0.02f), bottomRadius: 0.52f, topRadius: 0.5f,
                    halfHeight: 0.035f, rounding: 0.03f), blendWidth: 0.03f)
                .Paint(Parse("#B04BD1"), p => MathF.Abs(p.Y - 1.985f) - 0.055f)
                .Paint(Parse("#6A5E8C"), p => p.Y > 2.2f && DistanceFromHatAxis(p) < 0.25f ? -1 : 1),
        ],

        ["Horns"] = () => [CreateSculpture()
            .Add(HatBone, Parse("#D8343F"),
                Rope(0.11f, 0.025f, new(0.2f, 1.86f, 0.12f), new(0.33f, 2.04f, 0.14f), new(0.38f, 2.2f, 0.1f),
                    new(0.33f, 2.36f, 0.06f)).OnBothSides())
            .Paint(Parse("#FF8A5C"), p => p.Y < 2.2f ? MathF.Abs(MathF.Sin(p.Y * 30)) * 0.03f - 0.008f : -1)],

        ["AntlerCrown"] = AntlerCrown,

        ["Crown"] = () =>
        {
            // The hollow starts at 1.9 while the outer wall starts at 1.85, which leaves a floor
            // 0.05 thick. It reaches up to 2.3, beyond the rim at 2.19, so the crown is open at
            // the top.
            var crown =
                Cylinder(new(0, 2.02f, 0), bottomRadius: 0.3f, topRadius: 0.38f, halfHeight: 0.17f, rounding: 0.02f)
                .Without(
                    Cylinder(new(0, 2.1f, 0), bottomRadius: 0.24f, topRadius: 0.33f, halfHeight: 0.2f, rounding: 0))
                .Without(GapsBetweenCrownSpikes, rounding: 0.02f);
            var crownWithJewels = CreateSculpture(0.021f).Add(HatBone, Gold, crown)
                .Add(HatBone, Parse("#E89B23"), Ring(new(0, 1.88f, 0), 0.31f, 0.045f));
            // Jewels and gold balls sit at multiples of 72 degrees from the front, the same angles
            // at which GapsBetweenCrownSpikes leaves its spikes. A different number of spikes has
            // to be changed in both places.
            for (var i = 0; i < 5; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 5);
                // With five jewels the colours cannot alternate all the way round: numbers 4 and 0
                // are neighbours and both red.
                crownWithJewels.Add(HatBone, i % 2 == 0 ? Red : Parse("#3F8CF0"),
                    Ellipsoid(new(0.34f * sine, 1.98f, 0.34f * cosine), new(0.045f, 0.055f, 0.045f)))
                    .Add(HatBone, Gold, Ball(new(0.385f * sine, 2.21f, 0.385f * cosine), 0.045f), blendWidth: 0.02f);
            }
            return [crownWithJewels];
        },

        ["Halo"] = () =>
            [CreateSculpture().Add(HatBone, Parse("#FFE36B"),
                Ring(default, 0.34f, 0.05f).Turned(default, x: -14).MovedBy(new(0, 2.26f, -0.04f)))
                .Paint(Parse("#FFF9D8"), Ring(default, 0.335f, 0.03f).Turned(default, x: -14)
                    .MovedBy(new(0, 2.29f, -0.04f)))],
    };

    /// <summary>
    /// Returns a new sculpture each time, because Add and Paint change it in place. Models with
    /// small details pass a smaller cell size.
    /// </summary>
    static Sculpture CreateSculpture(float cellSize = 0.025f) =>
        new Sculpture("Hat", cellSize).HideOutlineWherePartsTouch();

    /// <summary>
    /// Makes a band with an elliptical cross-section centred on the skull's surface, so its inner
    /// half lies in the head. It stands out by thickness and reaches halfHeight up and down. The
    /// middle line rises with Z: for the Headband it is at 1.72 + 0.4 * 0.1 = 1.76 where Z is 0.4.
    /// </summary>
    static DistanceFunction BandAroundHead(float centerY, float riseTowardsFront, float halfHeight, float thickness) =>
        p =>
        {
            // The height is scaled so that an offset of halfHeight counts as much as an outward
            // distance of thickness. This lets a plain circle test below produce the ellipse;
            // halfHeight must not be 0.
            var (outwards, up) = (Anatomy.Skull(p), (p.Y - centerY - p.Z * riseTowardsFront) * thickness / halfHeight);
            return MathF.Sqrt(outwards * outwards + up * up) - thickness;
        };

    /// <summary>
    /// The axis stands at Z = -0.02, where StrawHat and TopHat centre their cylinders. Moving those
    /// hats without it would put the painted rings off centre.
    /// </summary>
    static float DistanceFromHatAxis(Vector3 p) => MathF.Sqrt(p.X * p.X + (p.Z + 0.02f) * (p.Z + 0.02f));

    static Sculpture Beanie()
    {
        Color wool = Parse("#F07F3C"), lightWool = Parse("#FFE2B0");
        // The cut follows 1.76 + 0.12 * Z and the band's middle 1.78 + 0.12 * Z. The band reaches
        // 0.08 up and down, so it hides the edge everywhere; keep the two slopes equal.
        return CreateSculpture()
            .Add(HatBone, wool,
                Anatomy.Skull.GrownBy(0.06f).Or(Ball(new(0, 1.86f, -0.06f), 0.34f), blendWidth: 0.1f)
                .Within(p => 1.76f - p.Y + p.Z * 0.12f, rounding: 0.03f))
            .Paint(Parse("#D15A3A"), p => MathF.Abs(p.Y - 1.98f) - 0.04f)
            .Add(HatBone, lightWool,
                BandAroundHead(1.78f, riseTowardsFront: 0.12f, halfHeight: 0.08f, thickness: 0.1f), blendWidth: 0.01f)
            .Add(TipBone, lightWool, Ball(new(0, 2.25f, -0.06f), 0.13f), blendWidth: 0.02f);
    }

    static IModelPart[] FlowerCrown()
    {
        var crown = CreateSculpture(0.021f)
            .Add(HatBone, LeafGreen,
                Ring(default, 0.43f, 0.045f).Stretched(default, new(1, 1, 0.92f)).Turned(default, x: 6)
                .MovedBy(new(0, 1.79f, 0)));
        Color pink = Parse("#FF7FA8"), white = Parse("#FFF3F6"), orange = Parse("#FFB03B"), violet = Parse("#9C7BF0");
        // The length of this array sets the number of flowers. No two neighbours share a colour,
        // including the last and the first.
        Color[] flowerColors = [pink, white, orange, violet, white, pink, orange, violet];
        for (var i = 0; i < flowerColors.Length; i++)
        {
            // The half step puts the first flower at 22.5 degrees, so two flowers flank the middle
            // of the forehead instead of one sitting on it.
            var (sine, cosine) = MathF.SinCos((i + 0.5f) * MathF.Tau / flowerColors.Length);
            // The cosine term lowers flowers at the front and lifts those at the back by 0.045,
            // following the ring's tilt of 6 degrees. alongCrown is the horizontal tangent, at a
            // right angle to outwards.
            Vector3 outwards = new(sine, 0.35f, cosine),
                flowerCenter = new(0.45f * sine, 1.81f - cosine * 0.045f, 0.42f * cosine),
                alongCrown = new(cosine, 0, -sine);
            for (var petal = 0; petal < 5; petal++)
            {
                var (up, side) = MathF.SinCos(petal * MathF.Tau / 5);
                // Petals lie on a circle of radius 0.06 in the plane of the tangent and the
                // vertical. Neighbours are about 0.07 apart, less than two radii of 0.046, so they
                // merge into one flower.
                crown.Add(HatBone, flowerColors[i],
                    Ball(flowerCenter + alongCrown * side * 0.06f + Vector3.UnitY * up * 0.06f + outwards * 0.02f,
                        0.046f));
            }
            // Gold would hardly show on orange petals, so those flowers get an off-white centre.
            // It is pushed out further than the petals, 0.055 against 0.02, to stand out from
            // them.
            crown.Add(HatBone, flowerColors[i] == orange ? OffWhite : Gold,
                Ball(flowerCenter + outwards * 0.055f, 0.035f));
        }
        return [crown];
    }

    static IModelPart[] PropellerCap()
    {
        Color blue = Parse("#3F8CF0"), yellow = Parse("#FFD23F");
        // Negative between 45 and 135 degrees from the front, on either side. Together with the
        // region below this splits the cap into quarters: red in front, blue at the sides, yellow
        // behind.
        DistanceFunction leftAndRight = p => MathF.Abs(MathF.Abs(MathF.Atan2(p.X, p.Z)) - MathF.PI / 2) - MathF.PI / 4;
        // Behind the middle, negative where |X| is smaller than -Z, which is within 45 degrees of
        // straight back. The test for positive Z keeps the front out.
        DistanceFunction back = p => p.Z > 0 ? 1 : MathF.Abs(p.X) + p.Z;
        return [CreateSculpture()
            .Add(HatBone, Red, Anatomy.Skull.GrownBy(0.05f).Within(p => 1.78f - p.Y, rounding: 0.03f))
            .Paint(blue, leftAndRight)
            .Paint(yellow, back)
            .Add(HatBone, yellow, Ellipsoid(new(0, 1.8f, 0.42f), new(0.33f, 0.04f, 0.26f))
                .Turned(new(0, 1.8f, 0.4f), x: 10), blendWidth: 0.02f)
            .Add(HatBone, DarkPurple, Capsule(new(0, 1.98f, 0), new(0, 2.14f, 0), 0.025f))
            .Add(TipBone, yellow, Ellipsoid(new(0.19f, 2.15f, 0), new(0.19f, 0.035f, 0.07f))
                .Turned(new(0.19f, 2.15f, 0), x: 24).OnBothSides())
            .Add(TipBone, Red, Ball(new(0, 2.16f, 0), 0.05f))];
    }

    static IModelPart[] JesterHat()
    {
        Color leftHalfColor = Parse("#7B4BD6"), hatColor = Parse("#2FB6A0");
        // Both horns are written out with mirrored coordinates, so a change to one must be
        // repeated in the other. The paint region is simply X, which is negative on one half of
        // the hat, while the gold balls are added after it.
        var hat = CreateSculpture()
            .Add(HatBone, hatColor, Anatomy.Skull.GrownBy(0.05f).Within(p => 1.77f - p.Y, rounding: 0.03f))
            .Add(TipBone, hatColor, Rope(0.22f, 0.06f, new(0.14f, 1.98f, 0), new(0.4f, 2.26f, 0),
                new(0.68f, 2.22f, 0), new(0.8f, 2, 0.02f)), blendWidth: 0.06f)
            .Add(TipBone, hatColor, Rope(0.22f, 0.06f, new(-0.14f, 1.98f, 0), new(-0.4f, 2.26f, 0),
                new(-0.68f, 2.22f, 0), new(-0.8f, 2, 0.02f)), blendWidth: 0.06f)
            .Paint(leftHalfColor, p => p.X)
            .Add(TipBone, Gold, Ball(new(0.81f, 1.94f, 0.02f), 0.075f).OnBothSides());
        // Reaches from 1.735 to 1.845 at the skull's surface and so hides the cut edge at 1.77.
        hat.Add(HatBone, Gold,
            BandAroundHead(1.79f, riseTowardsFront: 0, halfHeight: 0.055f, thickness: 0.09f), blendWidth: 0.01f);
        return [hat];
    }

    static IModelPart[] AntlerCrown()
    {
        var wood = Parse("#A26A42");
        // The side branches start at or near points of the main rope, so they grow out of it. The
        // leaf ring at 1.87 surrounds the antlers' lower ends at 1.88.
        return [CreateSculpture(0.024f)
            .Add(HatBone, wood, Rope(0.065f, 0.035f, new(0.17f, 1.88f, 0.04f), new(0.34f, 2.18f, 0),
                new(0.62f, 2.4f, -0.02f), new(0.66f, 2.68f, 0))
            .OnBothSides())
            .Add(HatBone, wood, Capsule(new(0.34f, 2.18f, 0), new(0.26f, 2.48f, 0.02f), 0.05f, 0.025f)
                .Or(Capsule(new(0.58f, 2.36f, -0.02f), new(0.86f, 2.46f, 0), 0.045f, 0.025f)).OnBothSides(),
                blendWidth: 0.03f)
            .Add(HatBone, LeafGreen, Ring(new(0, 1.87f, 0), 0.35f, 0.055f))
            .Add(HatBone, Parse("#86C95A"),
                Ellipsoid(new(0.22f, 1.93f, 0.3f), new(0.11f, 0.035f, 0.06f))
                    .Turned(new(0.2f, 1.9f, 0.3f), z: 24, y: 30)
                .OnBothSides())
            .Add(HatBone, Red, Ball(new(0.06f, 1.9f, 0.4f), 0.05f).OnBothSides())];
    }

    /// <summary>
    /// Negative above a zigzag line, so Without removes the gaps and leaves five spikes. The line
    /// is at 2.21 over a spike and falls to 2.21 - 0.5 * 0.38 = 2.02 midway between two.
    /// </summary>
    static float GapsBetweenCrownSpikes(Vector3 p)
    {
        // Whole numbers mark spikes: straight ahead gives 5, and 72 degrees further gives 6. At
        // the back the angle jumps from 7.5 to 2.5, but both are half a step from a spike, so the
        // line has no break there.
        var fractionalSpikeIndex = (MathF.Atan2(p.X, p.Z) / MathF.Tau + 1) * 5;
        var distanceFromSpike = MathF.Abs(fractionalSpikeIndex - MathF.Round(fractionalSpikeIndex));
        return 2.21f - distanceFromSpike * 0.38f - p.Y;
    }
}
