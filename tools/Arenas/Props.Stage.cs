namespace Korvu.Arenas;

sealed partial class Props
{
    /// <summary>A curtain, pulled aside and tied with a golden cord.</summary>
    public Props Drape(float outerX, float innerX, float height, string color, float tieHeight)
    {
        float WidthRatioAt(float y)
        {
            var t = Math.Clamp((y - tieHeight) / (height - tieHeight), 0, 1);
            return y > tieHeight ? 0.34f + 0.66f * MathF.Sqrt(t) : 0.34f + 0.14f * (tieHeight - y) / tieHeight;
        }
        const int folds = 10;
        Vector3 Point(float u, float v)
        {
            var y = height * (1 - v);
            return new(outerX + (innerX - outerX) * u * WidthRatioAt(y), y,
                0.2f * MathF.Cos(u * MathF.Tau * folds) - 0.3f * u);
        }
        var (bright, dark) = (Hex(color), Hex(color) * Hex("#7A4A8A"));
        Surface(140, 40, Point, (u, v) =>
            Color.Lerp(dark, bright, 0.5f - 0.5f * MathF.Cos(u * MathF.Tau * folds) + 0.1f), -Vector3.UnitZ);
        for (var i = 0; i <= 70; i++)
        {
            Ellipsoid(
                Point(i / 70f, 1 - tieHeight / height) - new Vector3(0, i / 70f * 0.16f, 0.12f), new(0.2f, 0.26f, 0.2f),
                i % 2 == 0 ? "#FFD766" : "#E0A03C");
            Ellipsoid(Point(i / 70f, 0.985f) - new Vector3(0, 0, 0.06f), new(0.12f, 0.22f, 0.12f), "#FFD05A");
            if (i < 60)
                Ellipsoid(Point(1, i / 60f) - new Vector3(0, 0, 0.04f), new(0.12f, 0.14f, 0.1f), "#FFD05A");
        }
        return this;
    }

    /// <summary>A row of draped cloths along the top of the stage.</summary>
    public Props Valance(float from, float to, float y, float drop, int count, string color)
    {
        var (bright, dark, clothWidth) = (Hex(color), Hex(color) * Hex("#8A5A9A"), (to - from) / count);
        for (var i = 0; i < count; i++)
        {
            var left = from + i * clothWidth;
            Vector3 Point(float u, float v) =>
                new(
                    left + u * clothWidth, y + 1.4f - v * (1.4f + drop * MathF.Sin(u * MathF.PI)),
                    -0.12f * MathF.Sin(v * 22) - 0.25f * MathF.Sin(u * MathF.PI));
            Surface(18, 40, Point, (_, v) => Color.Lerp(dark, bright, 0.6f + 0.4f * MathF.Sin(v * 22)), -Vector3.UnitZ);
            for (var k = 0; k <= 14; k++)
                Ellipsoid(Point(k / 14f, 1) - new Vector3(0, 0.04f, 0.06f), new(0.15f, 0.2f, 0.12f),
                    k % 2 == 0 ? "#FFD766" : "#E8AC44");
            Ellipsoid(new(left, y - 0.08f, -0.1f), new(0.24f, 0.24f, 0.2f), "#FFD766")
                .Pole(new(left, y - 0.34f, -0.1f), 0.08f, 0.4f, "#E8AC44");
        }
        return this;
    }

    /// <summary>
    /// Adds a string from <paramref name="top"/> down to <paramref name="height"/>, and moves the position to its
    /// lower end.
    /// </summary>
    public Props Hang(float top, float height)
    {
        Pole(new(0, (top + height) / 2, 0.06f), 0.02f, top - height, "#E8D0A0");
        transform = Matrix4x4.CreateTranslation(0, height, 0) * transform;
        return this;
    }

    public Props Star(float size) => FlatShape(default, size, Hex("#FFD25A"), 8, StarPoints);

    /// <summary>A wooden cloud, as scenery.</summary>
    public Props Cloud(float size)
    {
        foreach (var (border, z, color) in new[] { (0.07f, 0.03f, "#5FA0B4"), (0f, 0f, "#D8F0E8") })
            foreach (var (x, y, r) in new[]
            {
                (-0.72f, -0.06f, 0.3f),
                (-0.3f, 0.14f, 0.42f),
                (0.22f, 0.08f, 0.38f),
                (0.7f, -0.08f, 0.27f),
                (0f, -0.1f, 0.3f),
            })
                Add(
                    Cylinder, new Vector3(x, y, z) * size,
                    new Vector3((r + border) * 2, 0.06f, (r + border) * 2) * size, Hex(color), new(-90, 0, 0), 0.8f);
        return this;
    }

    public Props TravelTrunk(string color)
    {
        Box(new(0, 0.55f, 0), new(2, 1.1f, 1.2f), color);
        Add(RoundedBox, new(0, 1.16f, 0), new(2.04f, 0.62f, 1.24f), Hex(color), default, 0.6f);
        foreach (var x in new[] { -0.7f, 0.7f })
            Box(new(x, 0.6f, -0.02f), new(0.2f, 1.78f, 1.28f), "#8A4A34")
                .Box(new(x, 0.95f, -0.65f), new(0.24f, 0.3f, 0.08f), "#FFD05A");
        foreach (var (x, y, stickerColor) in new[] { (-0.25f, 0.5f, "#FFF3DC"), (0.25f, 0.66f, "#F2B04A") })
            Ellipsoid(new(x, y, -0.6f), new(0.4f, 0.4f, 0.05f), stickerColor);
        return this;
    }

    public Props Wheel(float radius, string woodColor, string metalColor)
    {
        for (var i = 0; i < 40; i++)
        {
            var (s, c) = MathF.SinCos(i * MathF.Tau / 40);
            Add(Block, new(s * radius, radius + c * radius, 0),
                new(radius * 0.2f, radius * 0.2f, 0.24f), Hex(woodColor), new(0, 0, -i * 9), 0.7f);
            Add(Block, new(s * radius * 1.11f, radius + c * radius * 1.11f, 0),
                new(radius * 0.22f, radius * 0.07f, 0.28f), Hex(metalColor), new(0, 0, -i * 9), 0.7f);
        }
        for (var i = 0; i < 4; i++)
            Pole(new(0, radius, 0), 0.07f, radius * 2, woodColor, new(0, 0, i * 45 + 12));
        return Ellipsoid(new(0, radius, -0.05f), new(radius * 0.5f, radius * 0.5f, 0.4f), metalColor);
    }

    /// <summary>The front edge of the stage, as the audience sees it.</summary>
    public Props StageEdge(float halfWidth, string woodColor, string gold)
    {
        Box(new(0, -0.5f, 0), new(halfWidth * 2, 1, 0.2f), woodColor)
            .Box(new(0, 0.02f, -0.04f), new(halfWidth * 2, 0.16f, 0.26f), gold);
        for (var x = -halfWidth; x < halfWidth; x += 0.9f)
            Ellipsoid(new(x, -0.22f, -0.12f), new(0.9f, 0.44f, 0.08f), gold)
                .Ellipsoid(new(x, -0.18f, -0.16f), new(0.74f, 0.36f, 0.06f), "#B02A48");
        return this;
    }

    /// <summary>A lamp at the edge of the stage, behind a brass shell.</summary>
    public Props Footlight()
    {
        Surface(
            28,
            10,
            (u, v) =>
            {
                var (s, c) = MathF.SinCos((u - 0.5f) * MathF.PI * 1.1f);
                return new Vector3(
                    s * v * 0.5f, 0.08f + c * v * 0.52f,
                    -0.16f * MathF.Sqrt(MathF.Max(0, 1 - v * v)) - 0.03f * MathF.Cos(u * 44));
            },
            (u, v) => Color.Lerp(Hex("#C07A2C"), Hex("#FFDE7A"), 0.5f + 0.5f * MathF.Cos(u * 44)),
            -Vector3.UnitZ);
        AddLamp(new(0, 0.5f, 0.2f), 0.62f);
        return this;
    }
}
