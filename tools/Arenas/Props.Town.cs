/*
 * Builds the props of a town: trees, houses, towers, gates, lanterns, fences and boats. Bigger
 * props are put together from smaller ones, as when LanternRope and Boat call PaperLantern, which
 * also adds its light, or Tree calls Foliage. The ground is at y = 0 and fronts face negative z.
 * Foliage goes further than placing parts: it rewrites the normals of vertices that Add has just
 * put at the end of the last mesh, so it depends on how Add stores them.
 */
using System.Runtime.InteropServices;

namespace Korvu.Arenas;

sealed partial class Props
{
    static readonly Mesh LanternBody = Shapes.Lathe("Lantern", segmentCount: 14, [.. Enumerable.Range(0, 15).Select(i =>
    {
        // The 15 points go from the top pole to the bottom. The power of 0.6 makes the sides
        // fuller than a ball, and odd points are drawn in from 0.5 to 0.47 to make ribs. The inner
        // Max is needed because the sine of pi can round below 0, and its power would be NaN. The
        // outer one keeps the poles from having a radius of 0.
        var (sin, cos) = MathF.SinCos(MathF.PI * i / 14);
        return new Vector2(MathF.Max(0.001f, MathF.Pow(MathF.Max(0, sin), 0.6f) * (0.5f - i % 2 * 0.03f)), cos * 0.5f);
    })]);

    public Props Tree(string leafColor, string lighterColor, float height = 3.4f, float crownRadius = 2.1f,
        int leafBallCount = 352, string woodColor = "#7A4A44")
    {
        // The trunk runs from about -0.05 to 0.65 of the height, so its tilted foot is in the
        // ground and its top is covered by the crown, whose middle is at the full height.
        Cylinder(new(0, height * 0.3f, 0), 0.24f, height * 0.7f, woodColor, new(0, 0, 5));
        Cylinder(new(0.5f, height * 0.62f, 0), 0.13f, height * 0.45f, woodColor, new(0, 0, -42));
        Cylinder(new(-0.5f, height * 0.6f, 0), 0.13f, height * 0.42f, woodColor, new(0, 0, 44));
        Foliage(new(0, height, 0), new(crownRadius, crownRadius * 0.66f, crownRadius * 0.85f),
            leafColor, lighterColor, leafBallCount);
        return this;
    }

    public Props Foliage(Vector3 middle, Vector3 radii, string leafColor, string lighterColor, int leafBallCount)
    {
        // The vertices that are compared with this point below have already been through
        // transform, so the middle has to go through it too.
        var worldMiddle = Vector3.Transform(middle, transform);
        for (var i = 0; i < leafBallCount; i++)
        {
            // The cosine of the tilt is spread evenly from 1 down to -0.75. This covers the ball
            // evenly, without crowding at the top, and leaves out the underside. The distance of
            // 0.72 to 1.02 puts the leaves in a shell near the surface.
            var (turnAngle, tiltAngle, distance) = (
                random.NextSingle() * MathF.Tau, MathF.Acos(1 - 1.75f * random.NextSingle()),
                0.72f + random.NextSingle() * 0.3f);
            var direction = new Vector3(MathF.Cos(turnAngle) * MathF.Sin(tiltAngle), MathF.Cos(tiltAngle),
                MathF.Sin(turnAngle) * MathF.Sin(tiltAngle));
            var size = radii.Y * (0.24f + random.NextSingle() * 0.2f);
            // Higher leaves are lighter. At the top the amount is 0.85 plus or minus 0.25, and
            // Clamp cuts it off at 1.
            var color = Color.Lerp(Hex(leafColor), Hex(lighterColor),
                Math.Clamp(0.35f + direction.Y * 0.5f + (random.NextSingle() - 0.5f) * 0.5f, 0, 1));
            // The loop below takes the last CoarseBall.Vertices.Count vertices of the last mesh,
            // so nothing may be added between this call and the loop.
            Add(CoarseBall, middle + direction * radii * distance, new(size, size * 0.8f, size), color,
                bottomBrightness: 0.7f);
            // With these normals, all the balls together are lit like one large ball.
            foreach (ref var vertex in CollectionsMarshal.AsSpan(meshes[^1].Vertices)[^CoarseBall.Vertices.Count..])
                vertex.Normal = Vector3.Normalize(
                    Vector3.Lerp(vertex.Normal, Vector3.Normalize(vertex.Position - worldMiddle), 0.72f));
        }
        return this;
    }

    public Props House(float width, float depth, float height, string wallColor, string roofColor,
        string beamColor = "#6B4048", string windowColor = "#FFE3A0", bool glows = false)
    {
        Box(new(0, height / 2, 0), new(width, height, depth), wallColor);
        for (var i = 0; i <= 4; i++)
            Box(new((i / 4f - 0.5f) * width, height / 2, -depth / 2), new(0.14f, height, 0.14f), beamColor);
        Box(new(0, height * 0.98f, -depth / 2), new(width + 0.2f, 0.18f, 0.18f), beamColor);
        Box(new(0, height * 0.38f, -depth / 2), new(width, 0.1f, 0.12f), beamColor);
        // The five beams make four bays, and i / 4 - 0.375 is the middle of a bay: -0.375 of the
        // width for the first. The third bay stays a plain wall. A window is width / 4 - 0.34
        // wide, so the house must be wider than 1.36.
        for (var i = 0; i < 4; i++)
            if (i != 2)
            {
                Box(new((i / 4f - 0.375f) * width, height * 0.67f, -depth / 2 - 0.02f),
                    new(width / 4 - 0.34f, height * 0.36f, 0.08f), windowColor);
                if (glows)
                    AddLight(new((i / 4f - 0.375f) * width, height * 0.67f, -depth / 2 - 0.1f), width: 0.7f);
            }
        // The slope's depth includes 0.55 of overhang. A depth of 3 gives 2.05, and dividing by
        // the cosine of 33 degrees gives a slope of about 2.44 along the roof.
        var (slopeAngle, slopeDepth) = (33f, depth * 0.5f + 0.55f);
        var slopeLength = slopeDepth / MathF.Cos(slopeAngle * MathF.PI / 180);
        var darkRoofColor = Color.Lerp(Hex(roofColor), Hex("#4A2450"), 0.28f);
        foreach (var side in new[] { -1, 1 })
        {
            // This is halfway between the eaves and the ridge. The ridge is slopeDepth * tan(33)
            // above the eaves, about 1.33 for a slope depth of 2.05, and half of that is added
            // here.
            var slopeMiddle = new Vector3(0, height + slopeDepth * MathF.Tan(slopeAngle * MathF.PI / 180) / 2 + 0.08f,
                side * slopeDepth / 2);
            Add(SharpBlock, slopeMiddle, new(width + 1.1f, 0.16f, slopeLength), darkRoofColor,
                new(side * slopeAngle, 0, 0), bottomBrightness: 0.6f);
            // The number of tile columns follows the width. A width of 5 gives 6.1 / 0.34, cut to
            // 17, so there are 18 columns. The cast to float below prevents an integer division,
            // which would put nearly all of them at one end.
            var lastTileColumn = (int)((width + 1.1f) / 0.34f);
            for (var i = 0; i <= lastTileColumn; i++)
                Add(CylinderMesh, slopeMiddle + new Vector3((i / (float)lastTileColumn - 0.5f) * (width + 1f), 0.1f, 0),
                    new(0.2f, slopeLength, 0.2f), Hex(roofColor), new(90 + side * slopeAngle, 0, 0),
                    bottomBrightness: 0.7f);
        }
        Cylinder(new(0, height + slopeDepth * MathF.Tan(slopeAngle * MathF.PI / 180) + 0.2f, 0), 0.2f, width + 1.5f,
            beamColor, new(0, 0, 90));
        return this;
    }

    public Props Pagoda(int floorCount, string wallColor, string roofColor, string beamColor, bool glows = false)
    {
        var y = 0f;
        for (var i = 0; i < floorCount; i++)
        {
            // The width is 0.08 at i = 6 and negative after that, so seven floors are the limit.
            var width = 2.6f - i * 0.42f;
            Box(new(0, y + 0.6f, 0), new(width, 1.2f, width), wallColor);
            foreach (var x in new[] { -0.5f, -0.17f, 0.17f, 0.5f })
                Box(new(x * width, y + 0.6f, -width / 2), new(0.12f, 1.2f, 0.12f), beamColor);
            Box(new(0, y + 0.62f, -width / 2), new(width * 0.26f, 0.6f, 0.06f), "#FFE3A0");
            if (glows)
                AddLight(new(0, y + 0.62f, -width / 2), width: 0.8f);
            Add(PagodaRoof, new(0, y + 1.65f, 0), new(width * 1.45f, 1.2f, width * 1.45f), Hex(roofColor),
                new(0, 45, 0), bottomBrightness: 0.5f);
            // After the loop, y is the level above the last floor, and the spire is placed from
            // there.
            y += 1.55f;
        }
        Cylinder(new(0, y + 0.9f, 0), 0.06f, 1.4f, "#F2C14E");
        Ellipsoid(new(0, y + 1.6f, 0), new(0.25f, 0.3f, 0.25f), Hex("#FFD766"));
        return this;
    }

    public Props Gate(string frameColor, float width = 4.4f, float height = 4)
    {
        foreach (var x in new[] { -width / 2, width / 2 })
        {
            Cylinder(new(x, height / 2, 0), 0.24f, height, frameColor);
            Cylinder(new(x, 0.25f, 0), 0.33f, 0.5f, "#43304E");
        }
        Box(new(0, height * 0.78f, 0), new(width + 0.9f, 0.26f, 0.3f), frameColor);
        Box(new(0, height + 0.05f, 0), new(width + 1.7f, 0.3f, 0.42f), frameColor);
        Box(new(0, height + 0.28f, 0), new(width + 2.1f, 0.2f, 0.56f), "#43304E");
        // The tips turn in opposite directions, so both outer ends point upwards.
        foreach (var side in new[] { -1, 1 })
            Box(new(side * (width / 2 + 0.95f), height + 0.4f, 0), new(0.7f, 0.2f, 0.56f), "#43304E",
                new(0, 0, side * 14));
        Box(new(0, height * 0.9f, -0.05f), new(0.55f, 0.62f, 0.2f), "#F4C55A");
        return this;
    }

    public Props PaperLantern(Vector3 at, float size, string color, string capColor = "#43304E")
    {
        Add(LanternBody, at, new(size, size * 1.05f, size), Hex(color), bottomBrightness: 0.75f);
        // The caps sit at the poles, where the lantern's body narrows almost to a point, and hide
        // them.
        Cylinder(at + new Vector3(0, size * 0.52f, 0), size * 0.2f, size * 0.12f, capColor);
        Cylinder(at - new Vector3(0, size * 0.52f, 0), size * 0.2f, size * 0.12f, capColor);
        AddLight(at, size);
        return this;
    }

    public Props LanternRope(Vector3 from, Vector3 to, float sag, int count, float size, params string[] colors)
    {
        // The factor 4 * t * (1 - t) is 0 at both ends and 1 in the middle, so sag is the drop at
        // the middle of the rope.
        Vector3 GetPoint(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, sag * 4 * t * (1 - t), 0);
        for (var i = 0; i < 40; i++)
        {
            var (start, end) = (GetPoint(i / 40f), GetPoint((i + 1) / 40f));
            var direction = end - start;
            // The pieces are 5 percent too long so that no gaps show at the bends. The turn uses
            // only x and y, so the pieces line up when both ends have the same z.
            Add(CylinderMesh, (start + end) / 2, new(0.05f, direction.Length() * 1.05f, 0.05f), Hex("#5A3A50"),
                new(0, 0, 90 + MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI));
        }
        // Lanterns hang at the middles of equal parts of the rope. The drop of 0.65 * size clears
        // the upper cap, which ends 0.58 * size above the lantern's middle. With a count above 0,
        // colors must have at least one entry, or the remainder throws.
        for (var i = 0; i < count; i++)
            PaperLantern(GetPoint((i + 0.5f) / count) - new Vector3(0, size * 0.65f, 0), size,
                colors[i % colors.Length]);
        return this;
    }

    /// <summary>
    /// Needs at least two posts: with one, the position would be 0 / 0 and thus NaN.
    /// </summary>
    public Props RopeFence(Vector3 from, Vector3 to, int postCount,
        string woodColor = "#8A4A55", string capColor = "#FFD066")
    {
        for (var i = 0; i < postCount; i++)
        {
            var position = Vector3.Lerp(from, to, i / (postCount - 1f));
            Cylinder(position + new Vector3(0, 0.5f, 0), 0.15f, 1.1f, woodColor);
            Ellipsoid(position + new Vector3(0, 1.1f, 0), new(0.34f, 0.28f, 0.34f), Hex(capColor));
            // The last post has no next one to tie a rope to.
            if (i == postCount - 1)
                break;
            var nextPosition = Vector3.Lerp(from, to, (i + 1) / (postCount - 1f));
            for (var k = 0; k < 22; k++)
            {
                // The rope is 0.88 high at the posts and sinks by 1.1 * 0.25 = 0.275 in the
                // middle. The tilt of 38 degrees makes the balls look like twisted strands.
                var t = (k + 0.5f) / 22;
                Add(Ball, Vector3.Lerp(position, nextPosition, t) + new Vector3(0, 0.88f - 1.1f * t * (1 - t), 0),
                    new(0.2f, 0.16f, 0.14f), Hex(k % 2 == 0 ? "#F3D9A2" : "#D9AE72"), new(0, 0, 38));
            }
        }
        return this;
    }

    public Props StoneLantern(bool glows = false)
    {
        const string stoneColor = "#B9AFC4";
        Box(new(0, 0.12f, 0), new(0.9f, 0.24f, 0.9f), stoneColor);
        Cylinder(new(0, 0.6f, 0), 0.18f, 0.8f, stoneColor);
        Box(new(0, 1.02f, 0), new(0.8f, 0.16f, 0.8f), stoneColor);
        Box(new(0, 1.3f, 0), new(0.5f, 0.44f, 0.5f), "#FFE08A");
        foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            Box(new(x * 0.25f, 1.3f, z * 0.25f), new(0.1f, 0.46f, 0.1f), stoneColor);
        Add(PagodaRoof, new(0, 1.78f, 0), new(1, 0.7f, 1), Hex("#8E84A2"), new(0, 45, 0));
        Ellipsoid(new(0, 2.15f, 0), new(0.2f, 0.26f, 0.2f), Hex(stoneColor));
        if (glows)
            AddLight(new(0, 1.3f, 0), width: 0.6f);
        return this;
    }

    public Props Banner(string clothColor, string emblemColor = "#FFF3D6", float height = 4)
    {
        Cylinder(new(0, height / 2, 0), 0.07f, height, "#7A4A44");
        Box(new(0.42f, height * 0.96f, 0), new(1, 0.08f, 0.08f), "#7A4A44");
        Box(new(0.46f, height * 0.62f, 0), new(0.78f, height * 0.62f, 0.04f), clothColor, new(0, 0, 1.5f));
        // The cloth's front is at z = -0.02, and the emblem and the stripes reach -0.045, so they
        // lie on it.
        Ellipsoid(new(0.47f, height * 0.74f, -0.03f), new(0.5f, 0.5f, 0.03f), Hex(emblemColor));
        foreach (var y in new[] { 0.56f, 0.49f, 0.42f })
            Box(new(0.47f, height * y, -0.03f), new(0.42f, 0.1f, 0.03f), emblemColor);
        Ellipsoid(new(0, height + 0.08f, 0), new(0.22f, 0.26f, 0.22f), Hex("#FFD766"));
        return this;
    }

    public Props Boat(string hullColor, string sailColor, bool hasLanterns = true)
    {
        for (var i = 0; i < 11; i++)
        {
            // Here t goes from -1 at one end of the hull to 1 at the other. The square lifts the
            // ends from 0.25 to 0.7, and the depth shrinks from 1.5 to about 0.42 there, while the
            // tilt follows the curve up to 24 degrees.
            var t = i / 10f * 2 - 1;
            Add(Block, new(t * 2.3f, 0.25f + t * t * 0.45f, 0),
                new(0.6f, 0.62f, 1.5f * MathF.Sqrt(MathF.Max(0.06f, 1 - t * t * 0.92f))), Hex(hullColor),
                new(0, 0, t * 24));
        }
        Box(new(0, 0.62f, -0.62f), new(3.4f, 0.1f, 0.12f), "#F0B45C");
        Cylinder(new(0.2f, 2, 0), 0.08f, 3.4f, "#7A4A44");
        for (var i = 0; i < 5; i++)
            Box(new(0.25f, 1.3f + i * 0.5f, -0.12f), new(2.1f - i * 0.22f, 0.46f, 0.05f),
                i % 2 == 0 ? sailColor : "#F7E3BE");
        if (hasLanterns)
        {
            PaperLantern(new(-1.9f, 1.5f, -0.2f), 0.55f, "#FFB347");
            PaperLantern(new(1.9f, 1.5f, -0.2f), 0.55f, "#FF8A4C");
        }
        return this;
    }

    public Props Crate(float size, string woodColor = "#B9824F")
    {
        Box(new(0, size / 2, 0), new(size, size, size), woodColor);
        foreach (var y in new[] { 0.1f, 0.9f })
            Box(new(0, size * y, -size / 2), new(size * 1.04f, size * 0.16f, 0.08f), "#8A5A3C");
        // The diagonal is 0.01 thinner than the horizontal boards, so it passes behind them where
        // they cross.
        Box(new(0, size / 2, -size / 2), new(size * 1.1f, size * 0.14f, 0.07f), "#8A5A3C", new(0, 0, 42));
        return this;
    }

    public Props Barrel(string woodColor = "#A9663F")
    {
        // The outline ends at the lower rim and has no bottom, which stays unseen while the barrel
        // stands on the ground.
        var barrel = Shapes.Lathe("Barrel", segmentCount: 16,
            [new(0, 0.5f), new(0.36f, 0.5f), new(0.4f, 0.48f), new(0.5f, 0), new(0.4f, -0.5f)]);
        Add(barrel, new(0, 0.6f, 0), new(1.05f, 1.2f, 1.05f), Hex(woodColor));
        // At both heights the barrel's radius is about 0.46, so hoops of 0.49 stand out from the
        // wood.
        foreach (var y in new[] { 0.25f, 0.95f })
            Cylinder(new(0, y, 0), 0.49f, 0.1f, "#5A3F58");
        return this;
    }
}
