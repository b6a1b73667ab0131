/*
 * Builds garden props, from bamboo and ferns to lanterns and a bridge, out of simple meshes. Each
 * method adds its parts around the local origin, with y 0 as the ground, and returns the same
 * Props so that calls can be chained. Where parts vary, the numbers come from the shared random
 * field, so an added or removed draw shifts the values that later draws get. Rotations are in
 * degrees, while sines and cosines are computed from radians, hence the conversions.
 */
namespace Korvu.Arenas;

sealed partial class Props
{
    /// <summary>
    /// Stacks segments until their start reaches height, so the last one may stick out above it:
    /// radius 0.1 gives segments of 0.44, and a height of 1 ends at 1.32. The radius must be above
    /// zero, or y would never advance.
    /// </summary>
    public Props BambooStalk(float height, float radius, string color, string lighterColor, int leafClusterCount)
    {
        var tilt = random.NextSingle() * 5 - 2.5f;
        var (bambooColor, lighterBambooColor) = (Hex(color), Hex(lighterColor));
        var segmentHeight = radius * 4.4f;
        for (var (i, y) = (0, 0f); y < height; i++, y += segmentHeight)
        {
            // Shifts each segment sideways so that the stack follows the tilted line. A positive
            // turn about z leans the top towards negative x, hence the minus sign: a tilt of 2.5
            // at height 4 gives about -0.17.
            var x = -MathF.Tan(tilt * MathF.PI / 180) * y;
            // Odd segments take a blend of 0.25 to 0.5 and even ones 0 to 0.25, so neighbours
            // differ in spite of the randomness.
            var segmentColor =
                Color.Lerp(bambooColor, lighterBambooColor, i % 2 * 0.25f + random.NextSingle() * 0.25f);
            // The cylinder is 4.3 radii long in a step of 4.4. The small gap falls at the joint,
            // where the wider ring covers it.
            Add(CylinderMesh, new(x, y + segmentHeight / 2, 0),
                new(radius * 2, radius * 4.3f, radius * 2), segmentColor,
                new(0, 0, tilt), bottomBrightness: 0.75f);
            Add(CylinderMesh, new(x, y, 0), new(radius * 2.3f, radius * 0.34f, radius * 2.3f), lighterBambooColor,
                new(0, 0, tilt), bottomBrightness: 1);
        }
        for (var i = 0; i < leafClusterCount; i++)
        {
            // Splits the span from 2.2 up to the height, at most 6, into equal bands with one
            // cluster at a random place in each. Height 8 with 4 clusters gives bands of 0.95, the
            // first from 2.2 to 3.15. A height below 2.2 would put clusters above the stalk.
            var y = 2.2f + (i + random.NextSingle()) * (MathF.Min(height, 6) - 2.2f) / leafClusterCount;
            var (firstAngle, x) = (random.NextSingle() * 360, -MathF.Tan(tilt * MathF.PI / 180) * y);
            for (var leaf = 0; leaf < 13; leaf++)
            {
                // Steps of 43 degrees don't divide a full turn, so the second round falls between
                // the first: leaf 9 lands at 387, which is 27.
                var angle = firstAngle + leaf * 43;
                var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
                var (distance, leafTilt) = (0.4f + leaf % 4 * 0.26f, 18 + random.Next(34));
                // The turn about y points the leaf's long side outwards, and the negative tilt
                // lets its tip droop.
                Add(CoarseBall,
                    new(x + cos * distance, y - distance * 0.34f + random.NextSingle() * 0.3f, sin * distance),
                    new(1.05f, 0.05f, 0.2f), Color.Lerp(bambooColor, lighterBambooColor, random.NextSingle()),
                    new(0, -angle, -leafTilt), bottomBrightness: 0.8f);
            }
        }
        return this;
    }

    public Props MossyRock()
    {
        Add(SmoothBall, new(0, 0.3f, 0), new(1.7f, 1.1f, 1.25f), Hex("#8E9C98"));
        Add(SmoothBall, new(0.7f, 0.16f, -0.3f), new(0.95f, 0.66f, 0.8f), Hex("#A2ADA4"));
        // Moss patches are centred higher than the stones they lie on, so they show as caps.
        foreach (var (x, y, z, width) in new[]
        {
            (-0.1f, 0.52f, 0.04f, 1.35f),
            (-0.44f, 0.5f, -0.2f, 0.8f),
            (0.26f, 0.56f, -0.14f, 0.8f),
            (0.7f, 0.32f, -0.26f, 0.7f),
        })
            Add(SmoothBall, new(x, y, z), new(width, width * 0.55f, width * 0.75f),
                Color.Lerp(Hex("#6DAE50"), Hex("#A6D464"), random.NextSingle()), bottomBrightness: 0.4f);
        return this;
    }

    public Props MossyStoneLantern()
    {
        const string stoneColor = "#A3AD9C", lightStoneColor = "#C3C9B2";
        Add(Disc, new(0, 0.12f, 0), new(1.1f, 0.24f, 1.1f), Hex(stoneColor));
        Cylinder(new(0, 0.6f, 0), 0.17f, 0.8f, lightStoneColor);
        Add(Disc, new(0, 1.04f, 0), new(0.92f, 0.18f, 0.92f), Hex(lightStoneColor));
        Box(new(0, 1.36f, 0), new(0.56f, 0.5f, 0.56f), "#FFD66A");
        Box(new(0, 1.34f, -0.27f), new(0.36f, 0.34f, 0.06f), "#FFF6C0");
        foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            Box(new(x * 0.28f, 1.36f, z * 0.28f), new(0.1f, 0.5f, 0.1f), stoneColor);
        Add(PagodaRoof, new(0, 1.9f, 0), new(1.12f, 0.8f, 1.12f), Hex(stoneColor), new(0, 45, 0),
            bottomBrightness: 0.5f);
        Add(SmoothBall, new(0, 2.24f, 0), new(0.24f, 0.3f, 0.24f), Hex(lightStoneColor));
        // The moss layer repeats the roof with the same turn, but smaller and 0.09 higher, which
        // leaves a rim of stone visible.
        Add(PagodaRoof, new(0, 1.99f, 0), new(0.94f, 0.74f, 0.94f), Hex("#5E9250"), new(0, 45, 0),
            bottomBrightness: 0.5f);
        foreach (var (x, z) in new[] { (-0.42f, -0.36f), (0.3f, -0.44f), (0.46f, 0.1f) })
            Add(SmoothBall, new(x, 1.74f, z), new(0.44f, 0.2f, 0.4f), Hex("#79AE56"), bottomBrightness: 0.5f);
        AddLight(new(0, 1.36f, -0.2f), width: 0.8f);
        return this;
    }

    public Props LotusLantern()
    {
        Add(Disc, new(0, 0.05f, 0), new(1.5f, 0.06f, 1.5f), Hex("#4FA870"), bottomBrightness: 0.9f);
        for (var i = 0; i < 16; i++)
        {
            // Petals 0 to 7 form the flat outer ring. Petals 8 to 15 go round again, 22 degrees
            // further, so they fill the gaps, closer in and steeper.
            var isInnerPetal = i > 7;
            var angle = i * 45f + (isInnerPetal ? 22 : 0);
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            var distance = isInnerPetal ? 0.3f : 0.46f;
            Add(SmoothBall, new(cos * distance, isInnerPetal ? 0.36f : 0.24f, sin * distance), new(0.62f, 0.12f, 0.36f),
                Hex(isInnerPetal ? "#FFC2B0" : "#FF8FA6"), new(0, -angle, isInnerPetal ? 58 : 28),
                bottomBrightness: 0.8f);
        }
        Add(SmoothBall, new(0, 0.4f, 0), new(0.36f, 0.5f, 0.36f), Hex("#FFF2A8"), bottomBrightness: 1);
        AddLight(new(0, 0.45f, 0), width: 0.62f);
        return this;
    }

    public Props Fern()
    {
        // Fifteen leaves at 24 degrees make one full turn. The remainder by 3 sorts them into
        // layers with tilts of 30, 50 and 70, each with five leaves 72 degrees apart.
        for (var i = 0; i < 15; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 24 * MathF.PI / 180);
            var leafTilt = 30 + i % 3 * 20;
            Add(CoarseBall, new(cos * 0.42f, 0.3f + i % 3 * 0.14f, sin * 0.42f), new(1.15f, 0.05f, 0.24f),
                Hex(i % 3 == 0 ? "#C2E266" : i % 3 == 1 ? "#6DB65A" : "#4A9A5C"), new(0, -i * 24, leafTilt),
                bottomBrightness: 0.6f);
        }
        return this;
    }

    public Props Bridge(string railingColor)
    {
        // The path is a sine arch 5.4 long that rises from 0.3 at the ends to 1.15 in the middle.
        // It lies at z 0, so callers set Z for the two sides.
        Vector3 GetPoint(float t, float heightAbovePath = 0) =>
            new((t - 0.5f) * 5.4f, 0.3f + MathF.Sin(t * MathF.PI) * 0.85f + heightAbovePath, 0);
        for (var i = 0; i < 16; i++)
        {
            var t = (i + 0.5f) / 16;
            // The slope comes from the derivative of the arch: about 26 degrees at the ends and 0
            // in the middle. It must change together with 0.85 and 5.4 in GetPoint. Railing pieces
            // are 0.42 long so that they overlap on the steep parts.
            var slope = MathF.Atan(MathF.Cos(t * MathF.PI) * MathF.PI * 0.85f / 5.4f) * 180 / MathF.PI;
            Box(GetPoint(t), new(0.33f, 0.12f, 1.9f), i % 2 == 0 ? "#D9A070" : "#C98C60", new(0, 0, slope));
            foreach (var z in new[] { -0.95f, 0.95f })
                Box(GetPoint(t, 0.78f) with { Z = z }, new(0.42f, 0.13f, 0.13f), railingColor, new(0, 0, slope));
        }
        for (var i = 0; i <= 4; i++)
            foreach (var z in new[] { -0.95f, 0.95f })
            {
                Cylinder(GetPoint(i / 4f, 0.38f) with { Z = z }, 0.1f, 1.05f, railingColor);
                Ellipsoid(GetPoint(i / 4f, 0.98f) with { Z = z }, new(0.26f, 0.26f, 0.26f), Hex("#FFCB5C"));
            }
        return this;
    }

    public Props BambooFountain()
    {
        Add(Bowl, new(0.9f, 0.36f, 0), new(1.5f, 0.72f, 1.5f), Hex("#A9B0A4"));
        Add(Disc, new(0.9f, 0.6f, 0), new(1.28f, 0.04f, 1.28f), Hex("#8FE0D0"), bottomBrightness: 1);
        foreach (var z in new[] { -0.3f, 0.3f })
            Cylinder(new(-0.6f, 0.6f, z), 0.08f, 1.3f, "#8A6A48");
        // Turned by 66 degrees, the pipe's low end comes to about (0.95, 0.58), over the bowl's
        // centre at x 0.9.
        Cylinder(new(-0.1f, 1.05f, 0), 0.17f, 2.3f, "#C6D468", new(0, 0, 66));
        // The factors 0.91 and 0.41 are the sine and cosine of 66 degrees, which keeps the rings
        // on the pipe.
        foreach (var offset in new[] { -0.8f, 0, 0.8f })
            Cylinder(new(-0.1f - offset * 0.91f, 1.05f + offset * 0.41f, 0), 0.195f, 0.08f, "#8FA848", new(0, 0, 66));
        return this;
    }
}
