/*
 * Builds the props of a theatre stage: curtains, lights, scenery and luggage. The cloths and the
 * footlight are surfaces given by a function of u and v from 0 to 1, passed to CurvedSurface
 * together with a colour function that follows the same folds. Trimmings call the same point
 * function, so they stay on the cloth when its shape changes. Hang is unlike the others: it moves
 * the shared transform and leaves it moved for the props chained after it.
 */
namespace Korvu.Arenas;

sealed partial class Props
{
    /// <summary>
    /// The curtain is fixed at outerX and gathered towards it at tieHeight. That height must lie
    /// strictly between 0 and height, because the width is computed with divisions by both parts.
    /// </summary>
    public Props TiedCurtain(float outerX, float innerX, float height, string color, float tieHeight)
    {
        float GetWidthRatio(float y)
        {
            // The ratio is 1 at the top, 0.34 at the tie and 0.48 at the floor. With a height of
            // 10 and a tie at 4, y = 5.5 gives t = 0.25 and a ratio of 0.34 + 0.66 * 0.5 = 0.67.
            var t = Math.Clamp((y - tieHeight) / (height - tieHeight), 0, 1);
            return y > tieHeight ? 0.34f + 0.66f * MathF.Sqrt(t) : 0.34f + 0.14f * (tieHeight - y) / tieHeight;
        }
        const int foldCount = 10;
        Vector3 GetPoint(float u, float v)
        {
            // Here v runs from the top down, and u from the outer to the inner edge. The cosine
            // makes the folds, and the last term brings the inner edge 0.3 closer to the viewer.
            var y = height * (1 - v);
            return new(outerX + (innerX - outerX) * u * GetWidthRatio(y), y,
                0.2f * MathF.Cos(u * MathF.Tau * foldCount) - 0.3f * u);
        }
        var (brightColor, darkColor) = (Hex(color), Hex(color) * Hex("#7A4A8A"));
        // The colour uses the cosine of the folds with the opposite sign, so the parts nearest the
        // viewer, at negative z, are bright and the hollows are dark.
        CurvedSurface(columnCount: 140, rowCount: 40, GetPoint,
            (u, _) => Color.Lerp(darkColor, brightColor, 0.5f - 0.5f * MathF.Cos(u * MathF.Tau * foldCount) + 0.1f),
            facing: -Vector3.UnitZ);
        // One loop places three trimmings: the tie, the lower hem and the inner edge. For the tie,
        // v = 1 - tieHeight / height gives y = tieHeight, and the cord drops by up to 0.16 towards
        // the inner edge. The inner edge has only 60 beads, which is why it has its own check.
        for (var i = 0; i <= 70; i++)
        {
            Ellipsoid(GetPoint(i / 70f, 1 - tieHeight / height) - new Vector3(0, i / 70f * 0.16f, 0.12f),
                new(0.2f, 0.26f, 0.2f), i % 2 == 0 ? "#FFD766" : "#E0A03C");
            Ellipsoid(GetPoint(i / 70f, 0.985f) - new Vector3(0, 0, 0.06f), new(0.12f, 0.22f, 0.12f), "#FFD05A");
            if (i < 60)
                Ellipsoid(GetPoint(1, i / 60f) - new Vector3(0, 0, 0.04f), new(0.12f, 0.14f, 0.1f), "#FFD05A");
        }
        return this;
    }

    /// <summary>
    /// A row of draped cloths along the top of the stage. Their lower corners are at <paramref name="lowerCornerY"/>,
    /// and the cloths sag between them.
    /// </summary>
    public Props Valance(float from, float to, float lowerCornerY, float sag, int count, string color)
    {
        var (brightColor, darkColor, clothWidth) = (Hex(color), Hex(color) * Hex("#8A5A9A"), (to - from) / count);
        for (var i = 0; i < count; i++)
        {
            var leftX = from + i * clothWidth;
            // The upper edge is straight, 1.4 above the lower corners. At v = 1 the sine adds
            // nothing at the corners and the whole sag in the middle, so the cloth ends at
            // lowerCornerY - sag there.
            Vector3 GetPoint(float u, float v) =>
                new(
                    leftX + u * clothWidth, lowerCornerY + 1.4f - v * (1.4f + sag * MathF.Sin(u * MathF.PI)),
                    -0.12f * MathF.Sin(v * 22) - 0.25f * MathF.Sin(u * MathF.PI));
            // The colour follows the same sine of v * 22 as the depth, which keeps the ridges
            // bright and the creases dark.
            CurvedSurface(columnCount: 18, rowCount: 40, GetPoint,
                (_, v) => Color.Lerp(darkColor, brightColor, 0.6f + 0.4f * MathF.Sin(v * 22)),
                facing: -Vector3.UnitZ);
            for (var k = 0; k <= 14; k++)
                Ellipsoid(GetPoint(k / 14f, 1) - new Vector3(0, 0.04f, 0.06f), new(0.15f, 0.2f, 0.12f),
                    k % 2 == 0 ? "#FFD766" : "#E8AC44");
            // A cloth adds only the tassel at its left corner, so a corner shared by two cloths
            // gets one and not two.
            Ellipsoid(new(leftX, lowerCornerY - 0.08f, -0.1f), new(0.24f, 0.24f, 0.2f), "#FFD766")
                .Cylinder(new(leftX, lowerCornerY - 0.34f, -0.1f), 0.08f, 0.4f, "#E8AC44");
        }
        return this;
    }

    /// <summary>
    /// Adds a cord from <paramref name="cordTopY"/> down to <paramref name="cordEndY"/>. The next prop hangs at
    /// the end of the cord.
    /// </summary>
    public Props Hang(float cordTopY, float cordEndY)
    {
        // The length is cordTopY - cordEndY, so the top must be the higher of the two.
        Cylinder(new(0, (cordTopY + cordEndY) / 2, 0.06f), 0.02f, cordTopY - cordEndY, "#E8D0A0");
        // The move is on the left and thus happens in the current prop's space, before its own
        // turn or scale. The new origin is the end of the cord.
        transform = Matrix4x4.CreateTranslation(0, cordEndY, 0) * transform;
        return this;
    }

    public Props Star(float size) => FlatShape(default, size, Hex("#FFD25A"), angle: 8, StarCorners);

    public Props WoodenCloud(float size)
    {
        // The darker discs come first, 0.07 larger in radius and 0.03 further back, and show as a
        // border around the lighter ones. For the radius 0.42 the diameters are 0.98 and 0.84,
        // before size scales everything.
        foreach (var (borderWidth, z, color) in new[] { (0.07f, 0.03f, "#5FA0B4"), (0f, 0f, "#D8F0E8") })
            foreach (var (x, y, radius) in new[]
            {
                (-0.72f, -0.06f, 0.3f),
                (-0.3f, 0.14f, 0.42f),
                (0.22f, 0.08f, 0.38f),
                (0.7f, -0.08f, 0.27f),
                (0f, -0.1f, 0.3f),
            })
            {
                var diameter = (radius + borderWidth) * 2;
                Add(CylinderMesh, new Vector3(x, y, z) * size,
                    new Vector3(diameter, 0.06f, diameter) * size, Hex(color),
                    new(-90, 0, 0), bottomBrightness: 0.8f);
            }
        return this;
    }

    public Props TravelTrunk(string color)
    {
        Box(new(0, 0.55f, 0), new(2, 1.1f, 1.2f), color);
        Add(RoundedBlock, new(0, 1.16f, 0), new(2.04f, 0.62f, 1.24f), Hex(color), bottomBrightness: 0.6f);
        // The straps are slightly larger than the trunk: they end at y = 1.49 while the lid ends
        // at 1.47, so they stay visible all round.
        foreach (var x in new[] { -0.7f, 0.7f })
            Box(new(x, 0.6f, -0.02f), new(0.2f, 1.78f, 1.28f), "#8A4A34")
                .Box(new(x, 0.95f, -0.65f), new(0.24f, 0.3f, 0.08f), "#FFD05A");
        foreach (var (x, y, stickerColor) in new[] { (-0.25f, 0.5f, "#FFF3DC"), (0.25f, 0.66f, "#F2B04A") })
            Ellipsoid(new(x, y, -0.6f), new(0.4f, 0.4f, 0.05f), stickerColor);
        return this;
    }

    /// <summary>
    /// The wheel's middle is at y = radius, so it stands near the origin and not around it.
    /// </summary>
    public Props Wheel(float radius, string woodColor, string metalColor)
    {
        for (var i = 0; i < 40; i++)
        {
            // Sine for x and cosine for y start the ring at the top and go towards positive x. The
            // turn of -i * 9 degrees matches 360 / 40, so both numbers must change together.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 40);
            Add(Block, new(sin * radius, radius + cos * radius, 0), new(radius * 0.2f, radius * 0.2f, 0.24f),
                Hex(woodColor), new(0, 0, -i * 9), bottomBrightness: 0.7f);
            Add(Block, new(sin * radius * 1.11f, radius + cos * radius * 1.11f, 0),
                new(radius * 0.22f, radius * 0.07f, 0.28f), Hex(metalColor), new(0, 0, -i * 9),
                bottomBrightness: 0.7f);
        }
        // Each rod spans the full diameter, so four of them at steps of 45 degrees look like eight
        // spokes.
        for (var i = 0; i < 4; i++)
            Cylinder(new(0, radius, 0), 0.07f, radius * 2, woodColor, new(0, 0, i * 45 + 12));
        return Ellipsoid(new(0, radius, -0.05f), new(radius * 0.5f, radius * 0.5f, 0.4f), metalColor);
    }

    public Props StageEdge(float halfWidth, string woodColor, string gold)
    {
        Box(new(0, -0.5f, 0), new(halfWidth * 2, 1, 0.2f), woodColor)
            .Box(new(0, 0.02f, -0.04f), new(halfWidth * 2, 0.16f, 0.26f), gold);
        // The first scallop is centred on the left end, so half of it sticks out. The red
        // ellipsoid reaches z = -0.19 and the gold one -0.16, which leaves a gold border.
        for (var x = -halfWidth; x < halfWidth; x += 0.9f)
            Ellipsoid(new(x, -0.22f, -0.12f), new(0.9f, 0.44f, 0.08f), gold)
                .Ellipsoid(new(x, -0.18f, -0.16f), new(0.74f, 0.36f, 0.06f), "#B02A48");
        return this;
    }

    public Props Footlight()
    {
        CurvedSurface(
            columnCount: 28,
            rowCount: 10,
            (u, v) =>
            {
                // The shell is a fan that opens about 99 degrees to both sides of straight up,
                // with v as the distance from its base. It bulges towards the viewer, and about
                // seven ribs come from the cosine of u * 44, which also sets the colour. Max keeps
                // rounding from putting a negative number under the root at v = 1.
                var (sin, cos) = MathF.SinCos((u - 0.5f) * MathF.PI * 1.1f);
                return new Vector3(
                    sin * v * 0.5f, 0.08f + cos * v * 0.52f,
                    -0.16f * MathF.Sqrt(MathF.Max(0, 1 - v * v)) - 0.03f * MathF.Cos(u * 44));
            },
            (u, v) => Color.Lerp(Hex("#C07A2C"), Hex("#FFDE7A"), 0.5f + 0.5f * MathF.Cos(u * 44)),
            facing: -Vector3.UnitZ);
        // The light is behind the shell, at positive z.
        AddLight(new(0, 0.5f, 0.2f), width: 0.62f);
        return this;
    }
}
