namespace Korvu.Arenas;

sealed partial class Props
{
    public Props BambooStalk(float height, float radius, string color, string lighterColor, int leafClusters)
    {
        var lean = random.NextSingle() * 5 - 2.5f;
        var (dark, bright) = (Hex(color), Hex(lighterColor));
        for (var (i, y) = (0, 0f); y < height; i++, y += radius * 4.4f)
        {
            var x = -MathF.Tan(lean * MathF.PI / 180) * y;
            Add(
                Cylinder, new(x, y + radius * 2.2f, 0), new(radius * 2, radius * 4.3f, radius * 2),
                Color.Lerp(dark, bright, i % 2 * 0.25f + random.NextSingle() * 0.25f), new(0, 0, lean), 0.75f);
            Add(Cylinder, new(x, y, 0), new(radius * 2.3f, radius * 0.34f, radius * 2.3f), bright, new(0, 0, lean), 1);
        }
        for (var i = 0; i < leafClusters; i++)
        {
            var y = 2.2f + (i + random.NextSingle()) * (MathF.Min(height, 6) - 2.2f) / leafClusters;
            var (angle, x) = (random.NextSingle() * 360, -MathF.Tan(lean * MathF.PI / 180) * y);
            for (var k = 0; k < 13; k++)
            {
                var (s, c) = MathF.SinCos((angle + k * 43) * MathF.PI / 180);
                var (reach, tilt) = (0.4f + k % 4 * 0.26f, 18 + random.Next(34));
                Add(
                    CoarseBall, new(x + c * reach, y - reach * 0.34f + random.NextSingle() * 0.3f, s * reach),
                    new(1.05f, 0.05f, 0.2f),
                    Color.Lerp(dark, bright, random.NextSingle()), new(0, -(angle + k * 43), -tilt), 0.8f);
            }
        }
        return this;
    }

    public Props Rock()
    {
        Add(FineBall, new(0, 0.3f, 0), new(1.7f, 1.1f, 1.25f), Hex("#8E9C98"));
        Add(FineBall, new(0.7f, 0.16f, -0.3f), new(0.95f, 0.66f, 0.8f), Hex("#A2ADA4"));
        foreach (var (x, y, z, w) in new[]
        {
            (-0.1f, 0.52f, 0.04f, 1.35f),
            (-0.44f, 0.5f, -0.2f, 0.8f),
            (0.26f, 0.56f, -0.14f, 0.8f),
            (0.7f, 0.32f, -0.26f, 0.7f),
        })
            Add(
                FineBall, new(x, y, z), new(w, w * 0.55f, w * 0.75f),
                Color.Lerp(Hex("#6DAE50"), Hex("#A6D464"), random.NextSingle()), default,
                0.4f);
        return this;
    }

    /// <summary>A lit stone lantern with moss on its roof.</summary>
    public Props MossLantern()
    {
        const string stone = "#A3AD9C", lightStone = "#C3C9B2";
        Add(Disc, new(0, 0.12f, 0), new(1.1f, 0.24f, 1.1f), Hex(stone));
        Pole(new(0, 0.6f, 0), 0.17f, 0.8f, lightStone);
        Add(Disc, new(0, 1.04f, 0), new(0.92f, 0.18f, 0.92f), Hex(lightStone));
        Box(new(0, 1.36f, 0), new(0.56f, 0.5f, 0.56f), "#FFD66A");
        Box(new(0, 1.34f, -0.27f), new(0.36f, 0.34f, 0.06f), "#FFF6C0");
        foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            Box(new(x * 0.28f, 1.36f, z * 0.28f), new(0.1f, 0.5f, 0.1f), stone);
        Add(PagodaRoof, new(0, 1.9f, 0), new(1.12f, 0.8f, 1.12f), Hex(stone), new(0, 45, 0), 0.5f);
        Add(FineBall, new(0, 2.24f, 0), new(0.24f, 0.3f, 0.24f), Hex(lightStone));
        Add(PagodaRoof, new(0, 1.99f, 0), new(0.94f, 0.74f, 0.94f), Hex("#5E9250"), new(0, 45, 0), 0.5f);
        foreach (var (x, z) in new[] { (-0.42f, -0.36f), (0.3f, -0.44f), (0.46f, 0.1f) })
            Add(FineBall, new(x, 1.74f, z), new(0.44f, 0.2f, 0.4f), Hex("#79AE56"), default, 0.5f);
        AddLamp(new(0, 1.36f, -0.2f), 0.8f);
        return this;
    }

    /// <summary>A floating lantern in the shape of a lotus flower.</summary>
    public Props FloatingLantern()
    {
        Add(Disc, new(0, 0.05f, 0), new(1.5f, 0.06f, 1.5f), Hex("#4FA870"), default, 0.9f);
        for (var i = 0; i < 16; i++)
        {
            var (turn, isInner) = (i * 45f + (i > 7 ? 22 : 0), i > 7);
            var (s, c) = MathF.SinCos(turn * MathF.PI / 180);
            Add(
                FineBall, new(c * (isInner ? 0.3f : 0.46f), isInner ? 0.36f : 0.24f, s * (isInner ? 0.3f : 0.46f)),
                new(0.62f, 0.12f, 0.36f),
                Hex(isInner ? "#FFC2B0" : "#FF8FA6"), new(0, -turn, isInner ? 58 : 28), 0.8f);
        }
        Add(FineBall, new(0, 0.4f, 0), new(0.36f, 0.5f, 0.36f), Hex("#FFF2A8"), default, 1);
        AddLamp(new(0, 0.45f, 0), 0.62f);
        return this;
    }

    public Props Fern()
    {
        for (var i = 0; i < 15; i++)
        {
            var (s, c) = MathF.SinCos(i * 24 * MathF.PI / 180);
            var leafAngle = 30 + i % 3 * 20;
            Add(
                CoarseBall, new(c * 0.42f, 0.3f + i % 3 * 0.14f, s * 0.42f), new(1.15f, 0.05f, 0.24f),
                Hex(i % 3 == 0 ? "#C2E266" : i % 3 == 1 ? "#6DB65A" : "#4A9A5C"), new(0, -i * 24, leafAngle), 0.6f);
        }
        return this;
    }

    public Props Bridge(string railingColor)
    {
        Vector3 PointAt(float t, float up = 0) =>
            new((t - 0.5f) * 5.4f, 0.3f + MathF.Sin(t * MathF.PI) * 0.85f + up, 0);
        for (var i = 0; i < 16; i++)
        {
            var t = (i + 0.5f) / 16;
            var slope = MathF.Atan(MathF.Cos(t * MathF.PI) * MathF.PI * 0.85f / 5.4f) * 180 / MathF.PI;
            Box(PointAt(t), new(0.33f, 0.12f, 1.9f), i % 2 == 0 ? "#D9A070" : "#C98C60", new(0, 0, slope));
            foreach (var z in new[] { -0.95f, 0.95f })
                Box(PointAt(t, 0.78f) with { Z = z }, new(0.42f, 0.13f, 0.13f), railingColor, new(0, 0, slope));
        }
        for (var i = 0; i <= 4; i++)
            foreach (var z in new[] { -0.95f, 0.95f })
            {
                Pole(PointAt(i / 4f, 0.38f) with { Z = z }, 0.1f, 1.05f, railingColor);
                Ellipsoid(PointAt(i / 4f, 0.98f) with { Z = z }, new(0.26f, 0.26f, 0.26f), Hex("#FFCB5C"));
            }
        return this;
    }

    /// <summary>A stone basin with water, under a sloping bamboo pipe.</summary>
    public Props BambooFountain()
    {
        Add(Bowl, new(0.9f, 0.36f, 0), new(1.5f, 0.72f, 1.5f), Hex("#A9B0A4"));
        Add(Disc, new(0.9f, 0.6f, 0), new(1.28f, 0.04f, 1.28f), Hex("#8FE0D0"), default, 1);
        foreach (var z in new[] { -0.3f, 0.3f })
            Pole(new(-0.6f, 0.6f, z), 0.08f, 1.3f, "#8A6A48");
        Pole(new(-0.1f, 1.05f, 0), 0.17f, 2.3f, "#C6D468", new(0, 0, 66));
        foreach (var t in new[] { -0.8f, 0, 0.8f })
            Pole(new(-0.1f - t * 0.91f, 1.05f + t * 0.41f, 0), 0.195f, 0.08f, "#8FA848", new(0, 0, 66));
        return this;
    }
}
