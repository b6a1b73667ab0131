/*
 * Holds a recipe for each fur, mostly a chain of FurBuilder calls that ends with Build. Furs that
 * need loops, computed patterns or additional solids have a method of their own below, which works
 * on the same kind of builder. Patterns are distance functions: the colour goes where the result
 * is negative, and what is painted later lies on top. Broad markings therefore come before the
 * details that must stay visible.
 */
using Korvu.Engine.Modelling;
using static Korvu.Engine.Modelling.Solids;
using static Korvu.Engine.Rendering.Color;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Creates a Korvu's body for each fur.</summary>
public static class FurModels
{
    // A DistanceFunction is negative inside its shape.
    static readonly DistanceFunction Feet = static point => point.Y - 0.12f;

    /// <summary>
    /// Each call of a value builds a new sculpture. The order within a chain matters: Cocoa paints
    /// its brow dots after the eye patches they overlap, and Tiger lightens muzzle and belly after
    /// the stripes, so that no stripe crosses them. Shapes passed straight to Paint are not
    /// mirrored, so Patchwork's patches differ from side to side and just the right paw is dark.
    /// </summary>
    public static readonly Dictionary<string, Func<Sculpture>> All = new()
    {
        ["Caramel"] = () => new FurBuilder("Caramel", Parse("#E9994C"))
            .HangingEars(length: 0.34f, width: 0.15f, Parse("#C8743A"))
            .CurledTail(tipColor: Parse("#FFE9C9")).LightMuzzleAndBelly(Parse("#FFE9C9")).Build(),

        ["Cocoa"] = () => new FurBuilder("Cocoa", Parse("#7C4B3A"))
            .HangingEars(length: 0.52f, width: 0.16f, Parse("#5C342D")).ThinTail(tipColor: Parse("#7C4B3A"))
            .LightMuzzleAndBelly(Parse("#D99B66")).LightEyePatches(Parse("#9C644C")).BrowDots(Parse("#D99B66"))
            .Socks(Parse("#D99B66")).Build(),

        ["Snow"] = () => new FurBuilder("Snow", Parse("#F4F7FC"))
            .PointedEars(height: 0.26f, width: 0.17f, outwardLean: 0.08f, insideColor: Parse("#F7B9C4"))
            .CheekTufts(Parse("#F4F7FC"), size: 1.2f).PlumeTail(tipColor: Parse("#DCE8F7"), size: 1.15f)
            .Paint(Parse("#DCE8F7"), Feet).Build(),

        ["Midnight"] = () => new FurBuilder("Midnight", Parse("#3B3F66"))
            .PointedEars(height: 0.5f, width: 0.15f, outwardLean: 0.04f, insideColor: Parse("#8E93C4"))
            .ThinTail(tipColor: Parse("#3B3F66"))
            .LightMuzzleAndBelly(Parse("#8E93C4")).LightEyePatches(Parse("#8E93C4")).Build(),

        ["Sandy"] = () => new FurBuilder("Sandy", Parse("#F0CF95"))
            .PointedEars(height: 0.46f, width: 0.26f, outwardLean: 0.3f, insideColor: Parse("#F3A98C"))
            .PlumeTail(tipColor: Parse("#9A6A48")).LightMuzzleAndBelly(Parse("#FFF6E0")).Build(),

        ["Ginger"] = () => new FurBuilder("Ginger", Parse("#E8633A"))
            .PointedEars(height: 0.36f, width: 0.19f, outwardLean: 0.12f,
                insideColor: Parse("#FFF3E2"), tipColor: Parse("#5B2A33"))
            .CheekTufts(Parse("#FFF3E2")).PlumeTail(tipColor: Parse("#FFF3E2"), size: 1.1f)
            .Paint(Parse("#FFF3E2"),
                Anatomy.OnFront(Flat.Oval(0.3f, 1.16f, 0.62f, 0.44f, counterclockwiseDegrees: -14).OnBothSides()))
            .LightMuzzleAndBelly(Parse("#FFF3E2")).Socks(Parse("#5B2A33")).Build(),

        ["Patchwork"] = () => new FurBuilder("Patchwork", Parse("#FBF1E2"))
            .HangingEars(length: 0.3f, width: 0.15f, Parse("#E39A52")).CurledTail(tipColor: Parse("#5A4250"))
            .Paint(Parse("#A8806F"), Ball(new(-0.42f, 1.62f, 0.3f), 0.36f))
            .Paint(Parse("#E39A52"), Ball(new(0.5f, 1.72f, -0.1f), 0.36f))
            .Paint(Parse("#E39A52"), Ball(new(-0.3f, 0.75f, -0.3f), 0.3f))
            .Paint(Parse("#5A4250"), Ball(new(0.34f, 0.4f, 0.05f), 0.2f))
            .Paint(Parse("#5A4250"), Ball(Anatomy.Palm, 0.21f)).Build(),

        ["Spotted"] = () => CreateSpottedFur(),

        ["Tiger"] = () => new FurBuilder("Tiger", Parse("#F5A63D"))
            .RoundEars(size: 0.17f, insideColor: Parse("#FFF4DC"))
            .Tail(tipColor: Parse("#4A2B33"), rootRadius: 0.07f, middleRadius: 0.07f, tipRadius: 0.08f,
                path: [new(0, 0.42f, -0.28f), new(0, 0.52f, -0.56f), new(0, 0.86f, -0.66f), new(0, 1.02f, -0.56f)])
            .Paint(Parse("#4A2B33"), DistanceToTigerStripe).LightMuzzleAndBelly(Parse("#FFF4DC")).Build(),

        ["Curly"] = () => CreateCurlyFur(),

        ["Moss"] = () => CreateMossFur(),

        ["Storm"] = () => CreateStormFur(),

        ["Lava"] = () => CreateLavaFur(),

        ["Galaxy"] = () => CreateGalaxyFur(),

        ["Golden"] = () => new FurBuilder("Golden", Parse("#FFC93C"))
            .HangingEars(length: 0.4f, width: 0.17f, Parse("#F2A11E"))
            .PlumeTail(tipColor: Parse("#FFF3B8"), size: 1.1f).CheekTufts(Parse("#FFC93C"), size: 0.7f)
            .LightMuzzleAndBelly(Parse("#FFF3B8")).Socks(Parse("#FFF3B8")).Build(),
    };

    /// <summary>
    /// Adds irregular spots from a fixed list, without mirroring, so the two sides differ.
    /// </summary>
    static Sculpture CreateSpottedFur()
    {
        var fur = new FurBuilder("Spotted", Parse("#FDFBF7"))
            .HangingEars(length: 0.32f, width: 0.15f, Parse("#3A2C3E")).ThinTail(tipColor: Parse("#3A2C3E"));
        // Each entry is a centre and a radius. A ball colours the fur only where it cuts the
        // surface, so a spot shrinks when its centre lies off the surface and vanishes when the
        // ball does not reach it.
        foreach (var (x, y, z, radius) in (ReadOnlySpan<(float, float, float, float)>)
        [
            (-0.28f, 1.86f, 0.2f, 0.11f), (0.12f, 1.9f, 0.16f, 0.07f), (0.46f, 1.56f, 0.28f, 0.1f),
            (-0.52f, 1.28f, 0.2f, 0.08f),
            (0.3f, 1.1f, 0.3f, 0.07f), (0.2f, 1.7f, -0.4f, 0.13f), (-0.25f, 1.5f, -0.42f, 0.12f),
            (0.1f, 1.3f, -0.42f, 0.09f), (-0.05f, 1.85f, -0.2f, 0.1f),
            (0.2f, 0.66f, 0.24f, 0.07f), (-0.16f, 0.42f, 0.28f, 0.08f), (0.05f, 0.6f, -0.3f, 0.1f),
            (-0.3f, 0.7f, 0, 0.08f), (0.34f, 0.4f, -0.05f, 0.09f),
            (0.42f, 0.78f, 0.06f, 0.07f), (-0.5f, 0.7f, 0.08f, 0.07f), (-0.62f, 0.5f, 0.14f, 0.06f),
            (0.2f, 0.14f, 0.22f, 0.07f), (-0.26f, 0.2f, 0.1f, 0.06f),
        ])
            fur.Paint(Parse("#3A2C3E"), Ball(new(x, y, z), radius));
        return fur.Build();
    }

    /// <summary>
    /// Negative on the stripes, which are the places where the sine is near zero. They repeat every
    /// π / 15.5, about 0.2, in height and sink slightly towards the sides because of the |x| term.
    /// </summary>
    static float DistanceToTigerStripe(Vector3 p)
    {
        // Larger values make the stripes narrower, and from 0.42 on there are none. The value
        // grows towards the front: on the body, z = 0.3 at x = 0 gives 0.45 and so no stripe,
        // while z = -0.3 gives the widest. Above 0.98 the head has its own formula, where the -0.3
        // above 1.72 lets stripes continue onto the forehead.
        var thinning = p.Y > 0.98f ? p.Z * 1.4f - MathF.Abs(p.X) * 0.9f + (p.Y > 1.72f ? -0.3f : 0.12f)
            : p.Z * 1.5f - MathF.Abs(p.X) * 0.5f;
        // A stripe covers the points where |sin| is below 0.42 minus the thinning. The lower clamp
        // of -0.35 caps that limit at 0.77, so some coat colour remains between the stripes even
        // at the back. The factor 0.1 brings the steep sine closer to the scale of a distance.
        return (MathF.Abs(MathF.Sin(p.Y * 15.5f + MathF.Abs(p.X) * 2)) - 0.42f + Math.Clamp(thinning, -0.35f, 1))
            * 0.1f;
    }

    /// <summary>
    /// Models the wool as overlapping balls and rings added to the body, instead of painting it on.
    /// </summary>
    static Sculpture CreateCurlyFur()
    {
        Color woolColor = Parse("#F6C6CF"), paleColor = Parse("#FFE9E6");
        var fur = new FurBuilder("Curly", woolColor);
        fur.LightMuzzleAndBelly(paleColor);
        // The first ball is centred at x = 0, so its mirror image coincides with it. The other two
        // form pairs beside and above it.
        foreach (var (x, y, z, radius) in (ReadOnlySpan<(float, float, float, float)>)
            [(0, 1.73f, 0.42f, 0.1f), (0.11f, 1.75f, 0.38f, 0.09f), (0.05f, 1.79f, 0.36f, 0.08f)])
            fur.AddPair(bone: "Tuft", paleColor, Ball(new(x, y, z), radius), blendWidth: 0.03f);
        // These three balls per side are the ears. Their centres are 0.21 and 0.22 apart, less
        // than the sum of two neighbouring radii, so they merge into one hanging shape.
        foreach (var (y, radius) in (ReadOnlySpan<(float, float)>)[(1.66f, 0.17f), (1.45f, 0.2f), (1.23f, 0.17f)])
            fur.AddPair(bone: "EarFlop", paleColor, Ball(new(0.66f, y, 0), radius), blendWidth: 0.03f);
        // A ring around each leg makes a woolly cuff.
        fur.AddPair(bone: "Leg", paleColor, Ring(new(0.19f, 0.2f, 0.02f), radius: 0.1f, tubeRadius: 0.09f),
            blendWidth: 0.02f);
        // A path of three points makes Tail end in a ball, here with radius 0.16 on a thin stem,
        // like a pompom.
        return fur.Tail(tipColor: paleColor, rootRadius: 0.04f, middleRadius: 0.045f, tipRadius: 0.16f,
            path: [new(0, 0.42f, -0.28f), new(0, 0.58f, -0.46f), new(0, 0.82f, -0.52f)]).Build();
    }

    /// <summary>
    /// Covers the top of the head with leaf colour and scatters small flowers over the body.
    /// </summary>
    static Sculpture CreateMossFur()
    {
        Color mossColor = Parse("#7DB35A"), leafColor = Parse("#4E8A4B");
        // The leaf colour starts above a wavy line around the height 1.78. Two waves of 0.04 each
        // move that line between 1.70 and 1.86.
        var fur = new FurBuilder("Moss", mossColor)
            .HangingEars(length: 0.28f, width: 0.13f, leafColor)
            .Tail(tipColor: leafColor, rootRadius: 0.06f, middleRadius: 0.08f, tipRadius: 0.12f,
                path: [new(0, 0.42f, -0.28f), new(0, 0.6f, -0.48f), new(0, 0.82f, -0.5f), new(0, 1.05f, -0.42f)])
            .LightMuzzleAndBelly(Parse("#DDEBA6"))
            .Paint(leafColor, p => MathF.Sin(p.X * 11 + 1) * 0.04f + MathF.Sin(p.Z * 9) * 0.04f + 1.78f - p.Y)
            .Socks(Parse("#8A6A4A"));
        // The centres should lie near the surface, because petals are painted and show only where
        // their balls cut it. A centre must not be on the vertical axis either, since sideways
        // would then be the normalized zero vector, which is not a number.
        foreach (var flowerCenter in (ReadOnlySpan<Vector3>)[new(-0.5f, 1.24f, 0.2f), new(0.44f, 1.66f, 0.22f),
            new(0.3f, 1.5f, -0.42f),
            new(-0.2f, 1.3f, -0.42f), new(-0.3f, 0.5f, -0.2f), new(0.6f, 0.64f, 0.11f), new(-0.7f, 0.5f, 0.17f)])
        {
            for (var petal = 0; petal < 5; petal++)
            {
                // Spreads five petals evenly on a circle. Petal 0 points straight up; petal 1, at
                // 72 degrees, is shifted by 0.043 sideways and 0.014 up.
                var (sine, cosine) = MathF.SinCos(petal * MathF.Tau / 5);
                // Horizontal and at right angles to the direction from the body's axis to the
                // flower. Together with the vertical it spans the flower's plane, so the flower
                // faces outwards.
                var sideways = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, flowerCenter with { Y = 0 }));
                fur.Paint(White,
                    Ball(flowerCenter + sideways * (sine * 0.045f) + Vector3.UnitY * (cosine * 0.045f), 0.034f));
            }
            // Painted after the petals so that it covers the middle, where they come together.
            fur.Paint(Parse("#FFD23F"), Ball(flowerCenter, 0.028f));
        }
        return fur.Build();
    }

    /// <summary>
    /// Repeats a yellow lightning motif on the tail and the forehead.
    /// </summary>
    static Sculpture CreateStormFur()
    {
        Color cloudColor = Parse("#7FA3C7"), paleColor = Parse("#E4F0FA"), yellow = Parse("#FFE45E");
        var fur = new FurBuilder("Storm", cloudColor)
            .PointedEars(height: 0.42f, width: 0.17f, outwardLean: 0.26f, insideColor: yellow)
            .CheekTufts(cloudColor, size: 1.5f);
        fur.LightMuzzleAndBelly(paleColor);
        // The x values alternate between right and left, which makes the zigzag. Tail turns the
        // four points into three straight pieces.
        Vector3[] lightningShapedTail =
            [new(0, 0.42f, -0.28f), new(0.14f, 0.62f, -0.5f), new(-0.1f, 0.72f, -0.54f), new(0.1f, 1.06f, -0.6f)];
        fur.Tail(tipColor: yellow, rootRadius: 0.06f, middleRadius: 0.07f, tipRadius: 0.06f, path: lightningShapedTail);
        // The corners follow the outline: down the left side to the point at 1.55 and back up the
        // right side. Another order would make the edges cross. The shape is flat and OnFront
        // applies it to the front.
        Vector2[] lightningOnForehead =
        [
            new(0.03f, 2.05f), new(-0.13f, 1.74f), new(-0.02f, 1.75f), new(-0.07f, 1.55f),
            new(0.13f, 1.82f), new(0.02f, 1.82f), new(0.12f, 2.05f),
        ];
        return fur.Paint(yellow, Anatomy.OnFront(Flat.Polygon(lightningOnForehead))).Socks(paleColor).Build();
    }

    /// <summary>
    /// Paints glowing cracks on dark rock and builds a tail of flames.
    /// </summary>
    static Sculpture CreateLavaFur()
    {
        Color rockColor = Parse("#4B3440"), lavaColor = Parse("#FF7A2A"), brightLavaColor = Parse("#FFD34F");
        var fur = new FurBuilder("Lava", rockColor, meshCellSize: 0.025f)
            .PointedEars(height: 0.34f, width: 0.2f, outwardLean: 0.14f, insideColor: lavaColor, tipColor: lavaColor);
        // Close to zero along the lines where the two sines cancel each other. The inner sine and
        // cosine shift the waves, so the lines wander instead of forming a regular grid.
        // Subtracting a width from the result makes a crack.
        static float DistanceToCrack(Vector3 p) =>
            MathF.Abs(MathF.Sin(p.X * 6 + MathF.Sin(p.Y * 7) * 1.3f)
                + MathF.Sin(p.Y * 6.3f + MathF.Cos(p.Z * 6) * 1.2f)) * 0.1f;
        // The bright core must follow the wider crack, or it would be covered. The wide one takes
        // in sums of the sines up to 0.32, the core only up to 0.12.
        fur.Paint(lavaColor, p => DistanceToCrack(p) - 0.032f)
            .Paint(brightLavaColor, p => DistanceToCrack(p) - 0.012f);
        // These areas come after the cracks and hide them around the eyes and the muzzle, which
        // keeps the face readable.
        fur.Paint(Parse("#B57F78"), Anatomy.OnFront(Flat.Oval(0.25f, 1.44f, 0.36f, 0.4f).OnBothSides()))
            .Paint(lavaColor, Anatomy.OnFront(Flat.Oval(0, 1.2f, 0.52f, 0.3f)));
        // Tail would join the pieces at shared points, but these flames do not form a chain, so
        // they are added directly. The first starts 0.11 from the end of the stem, within its own
        // radius of 0.15, and so stays connected. The second is smaller and lies behind it; both
        // narrow to 0.01 at the top.
        fur.Body
            .Add("Tail", rockColor,
                Capsule(new(0, 0.42f, -0.28f), new(0, 0.58f, -0.48f), startRadius: 0.06f, endRadius: 0.07f),
                blendWidth: 0.05f)
            .Add("TailMid", lavaColor,
                Capsule(new(0, 0.68f, -0.52f), new(0.04f, 1.05f, -0.56f), startRadius: 0.15f, endRadius: 0.01f),
                blendWidth: 0.04f)
            .Add("TailTip", brightLavaColor,
                Capsule(new(0, 0.7f, -0.6f), new(-0.03f, 0.94f, -0.62f), startRadius: 0.09f, endRadius: 0.01f),
                blendWidth: 0.02f);
        return fur.Build();
    }

    /// <summary>
    /// Layers a gradient, glowing bands, face markings and finally stars, in that order, because
    /// each layer may cover the ones before.
    /// </summary>
    static Sculpture CreateGalaxyFur()
    {
        Color lowerColor = Parse("#5B3FA8"), upperColor = Parse("#251C5C"), glowColor = Parse("#E98BE0"),
            starColor = Parse("#FFF6C9");
        var fur = new FurBuilder("Galaxy", lowerColor, meshCellSize: 0.024f)
            .PointedEars(height: 0.42f, width: 0.18f, outwardLean: 0.1f, insideColor: glowColor)
            .PlumeTail(tipColor: glowColor, size: 1.1f).CheekTufts(lowerColor);
        // The mix runs from the lower colour at height 0.5 to the upper colour at 1.9. The region
        // takes in the whole body, so the markings that should show on it have to follow.
        fur.Paint(p => Lerp(lowerColor, upperColor, (p.Y - 0.5f) / 1.4f), Everywhere);
        // Slanting bands where |sin| is below 0.25. They are about 0.17 high and 1.05 apart, and
        // their colour shifts from pink at height 0.4 to light blue at 1.4.
        fur.Paint(p => Lerp(glowColor, Parse("#7BD4F0"), p.Y - 0.4f),
            p => MathF.Abs(MathF.Sin(p.X * 2.2f + p.Y * 3 + p.Z * 2)) * 0.2f - 0.05f);
        fur.Paint(Parse("#F3D4F7"), Anatomy.OnFront(Flat.Oval(0, 1.17f, 0.56f, 0.34f)));
        fur.LightEyePatches(Parse("#A98AE6"));
        // The fixed seed gives the same stars each time the fur is built. Every star takes four
        // numbers in turn, three for its direction and one for its radius, so an additional call
        // in the loop would move the stars after it.
        var random = new Random(7);
        for (var i = 0; i < 46; i++)
        {
            var direction = Vector3.Normalize(
                new(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f));
            // The first 28 stars lie at a distance of 0.52 around the middle of the head, the
            // other 18 at 0.34 around that of the body. A ball that does not cut the surface there
            // paints nothing, so fewer than 46 may be visible.
            var starCenter = i < 28 ? new Vector3(0, 1.45f, 0) + direction * 0.52f
                : new Vector3(0, 0.56f, 0) + direction * 0.34f;
            // The radius varies from 0.024 to just under 0.054.
            fur.Paint(starColor, Ball(starCenter, 0.024f + random.NextSingle() * 0.03f));
        }
        return fur.Build();
    }
}
