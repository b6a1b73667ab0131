using System.Runtime.InteropServices;

namespace Korvu.Arenas;

sealed partial class Props
{
    static readonly Mesh LanternBody = Shapes.Lathe("Lantern", 14, [.. Enumerable.Range(0, 15).Select(i =>
    {
        var (s, c) = MathF.SinCos(MathF.PI * i / 14);
        return new Vector2(MathF.Max(0.001f, MathF.Pow(MathF.Max(0, s), 0.6f) * (0.5f - i % 2 * 0.03f)), c * 0.5f);
    })]);

    public Props Tree(string leaf, string light, float height = 3.4f, float spread = 2.1f, int count = 44,
        string wood = "#7A4A44")
    {
        Pole(new(0, height * 0.3f, 0), 0.24f, height * 0.7f, wood, new(0, 0, 5));
        Pole(new(0.5f, height * 0.62f, 0), 0.13f, height * 0.45f, wood, new(0, 0, -42));
        Pole(new(-0.5f, height * 0.6f, 0), 0.13f, height * 0.42f, wood, new(0, 0, 44));
        Foliage(new(0, height, 0), new(spread, spread * 0.66f, spread * 0.85f), leaf, light, count * 8);
        return this;
    }

    /// <summary>Foliage of many small balls, which is lit like one large ball.</summary>
    public Props Foliage(Vector3 middle, Vector3 radii, string leaf, string light, int count)
    {
        var worldMiddle = Vector3.Transform(middle, transform);
        for (var i = 0; i < count; i++)
        {
            var (u, v, r) = (
                random.NextSingle() * MathF.Tau, MathF.Acos(1 - 1.75f * random.NextSingle()),
                0.72f + random.NextSingle() * 0.3f);
            var direction = new Vector3(MathF.Cos(u) * MathF.Sin(v), MathF.Cos(v), MathF.Sin(u) * MathF.Sin(v));
            var size = radii.Y * (0.24f + random.NextSingle() * 0.2f);
            Add(
                CoarseBall, middle + direction * radii * r, new(size, size * 0.8f, size),
                Color.Lerp(Hex(leaf), Hex(light),
                    Math.Clamp(0.35f + direction.Y * 0.5f + (random.NextSingle() - 0.5f) * 0.5f, 0, 1)), default, 0.7f);
            foreach (ref var vertex in CollectionsMarshal.AsSpan(meshes[^1].Vertices)[^CoarseBall.Vertices.Count..])
                vertex.Normal =
                    Vector3.Normalize(
                        Vector3.Lerp(vertex.Normal, Vector3.Normalize(vertex.Position - worldMiddle), 0.72f));
        }
        return this;
    }

    public Props House(
        float w, float d, float h, string wall, string roof, string beam = "#6B4048",
        string window = "#FFE3A0", bool glows = false)
    {
        Box(new(0, h / 2, 0), new(w, h, d), wall);
        for (var i = 0; i <= 4; i++)
            Box(new((i / 4f - 0.5f) * w, h / 2, -d / 2), new(0.14f, h, 0.14f), beam);
        Box(new(0, h * 0.98f, -d / 2), new(w + 0.2f, 0.18f, 0.18f), beam);
        Box(new(0, h * 0.38f, -d / 2), new(w, 0.1f, 0.12f), beam);
        for (var i = 0; i < 4; i++)
            if (i != 2)
            {
                Box(new((i / 4f - 0.375f) * w, h * 0.67f, -d / 2 - 0.02f),
                    new(w / 4 - 0.34f, h * 0.36f, 0.08f), window);
                if (glows)
                    AddLamp(new((i / 4f - 0.375f) * w, h * 0.67f, -d / 2 - 0.1f), 0.7f);
            }
        // The roof has two slopes with round tiles.
        var (slope, halfDepth, dark) = (33f, d * 0.5f + 0.55f, Color.Lerp(Hex(roof), Hex("#4A2450"), 0.28f));
        var length = halfDepth / MathF.Cos(slope * MathF.PI / 180);
        foreach (var side in new[] { -1, 1 })
        {
            var middle = new Vector3(0, h + halfDepth * MathF.Tan(slope * MathF.PI / 180) / 2 + 0.08f,
                side * halfDepth / 2);
            Add(Plank, middle, new(w + 1.1f, 0.16f, length), dark, new(side * slope, 0, 0), 0.6f);
            var tileRows = (int)((w + 1.1f) / 0.34f);
            for (var i = 0; i <= tileRows; i++)
                Add(
                    Cylinder, middle + new Vector3((i / (float)tileRows - 0.5f) * (w + 1f), 0.1f, 0),
                    new(0.2f, length, 0.2f), Hex(roof),
                    new(90 + side * slope, 0, 0), 0.7f);
        }
        Pole(new(0, h + halfDepth * MathF.Tan(slope * MathF.PI / 180) + 0.2f, 0), 0.2f, w + 1.5f,
            beam, new(0, 0, 90));
        return this;
    }

    public Props Pagoda(int floorCount, string wall, string roof, string beam, bool glows = false)
    {
        var y = 0f;
        for (var i = 0; i < floorCount; i++)
        {
            var w = 2.6f - i * 0.42f;
            Box(new(0, y + 0.6f, 0), new(w, 1.2f, w), wall);
            foreach (var x in new[] { -0.5f, -0.17f, 0.17f, 0.5f })
                Box(new(x * w, y + 0.6f, -w / 2), new(0.12f, 1.2f, 0.12f), beam);
            Box(new(0, y + 0.62f, -w / 2), new(w * 0.26f, 0.6f, 0.06f), "#FFE3A0");
            if (glows)
                AddLamp(new(0, y + 0.62f, -w / 2), 0.8f);
            Add(PagodaRoof, new(0, y + 1.65f, 0), new(w * 1.45f, 1.2f, w * 1.45f), Hex(roof), new(0, 45, 0), 0.5f);
            y += 1.55f;
        }
        Pole(new(0, y + 0.9f, 0), 0.06f, 1.4f, "#F2C14E");
        Ellipsoid(new(0, y + 1.6f, 0), new(0.25f, 0.3f, 0.25f), Hex("#FFD766"));
        return this;
    }

    public Props Gate(string frameColor, float w = 4.4f, float h = 4)
    {
        foreach (var x in new[] { -w / 2, w / 2 })
        {
            Pole(new(x, h / 2, 0), 0.24f, h, frameColor);
            Pole(new(x, 0.25f, 0), 0.33f, 0.5f, "#43304E");
        }
        Box(new(0, h * 0.78f, 0), new(w + 0.9f, 0.26f, 0.3f), frameColor);
        Box(new(0, h + 0.05f, 0), new(w + 1.7f, 0.3f, 0.42f), frameColor);
        Box(new(0, h + 0.28f, 0), new(w + 2.1f, 0.2f, 0.56f), "#43304E");
        foreach (var side in new[] { -1, 1 })
            Box(new(side * (w / 2 + 0.95f), h + 0.4f, 0), new(0.7f, 0.2f, 0.56f),
                "#43304E", new(0, 0, side * 14));
        Box(new(0, h * 0.9f, -0.05f), new(0.55f, 0.62f, 0.2f), "#F4C55A");
        return this;
    }

    public Props PaperLantern(Vector3 at, float size, string color, string cap = "#43304E")
    {
        Add(LanternBody, at, new(size, size * 1.05f, size), Hex(color), default, 0.75f);
        Pole(at + new Vector3(0, size * 0.52f, 0), size * 0.2f, size * 0.12f, cap);
        Pole(at - new Vector3(0, size * 0.52f, 0), size * 0.2f, size * 0.12f, cap);
        AddLamp(at, size);
        return this;
    }

    public Props LanternRope(Vector3 from, Vector3 to, float sag, int count, float size, params string[] colors)
    {
        Vector3 PointAt(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, sag * 4 * t * (1 - t), 0);
        for (var i = 0; i < 40; i++)
        {
            var (a, b) = (PointAt(i / 40f), PointAt((i + 1) / 40f));
            var d = b - a;
            Add(
                Cylinder, (a + b) / 2, new(0.05f, d.Length() * 1.05f, 0.05f), Hex("#5A3A50"),
                new(0, 0, 90 + MathF.Atan2(d.Y, d.X) * 180 / MathF.PI));
        }
        for (var i = 0; i < count; i++)
            PaperLantern(PointAt((i + 0.5f) / count) - new Vector3(0, size * 0.65f, 0), size,
                colors[i % colors.Length]);
        return this;
    }

    public Props RopeFence(Vector3 from, Vector3 to, int postCount,
        string wood = "#8A4A55", string cap = "#FFD066")
    {
        for (var i = 0; i < postCount; i++)
        {
            var position = Vector3.Lerp(from, to, i / (postCount - 1f));
            Pole(position + new Vector3(0, 0.5f, 0), 0.15f, 1.1f, wood);
            Ellipsoid(position + new Vector3(0, 1.1f, 0), new(0.34f, 0.28f, 0.34f), Hex(cap));
            if (i == postCount - 1)
                break;
            var nextPosition = Vector3.Lerp(from, to, (i + 1) / (postCount - 1f));
            for (var k = 0; k < 22; k++)
            {
                var t = (k + 0.5f) / 22;
                Add(
                    Ball, Vector3.Lerp(position, nextPosition, t) + new Vector3(0, 0.88f - 1.1f * t * (1 - t), 0),
                    new(0.2f, 0.16f, 0.14f),
                    Hex(k % 2 == 0 ? "#F3D9A2" : "#D9AE72"), new(0, 0, 38));
            }
        }
        return this;
    }

    public Props StoneLantern(bool glows = false)
    {
        const string stone = "#B9AFC4";
        Box(new(0, 0.12f, 0), new(0.9f, 0.24f, 0.9f), stone);
        Pole(new(0, 0.6f, 0), 0.18f, 0.8f, stone);
        Box(new(0, 1.02f, 0), new(0.8f, 0.16f, 0.8f), stone);
        Box(new(0, 1.3f, 0), new(0.5f, 0.44f, 0.5f), "#FFE08A");
        foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            Box(new(x * 0.25f, 1.3f, z * 0.25f), new(0.1f, 0.46f, 0.1f), stone);
        Add(PagodaRoof, new(0, 1.78f, 0), new(1, 0.7f, 1), Hex("#8E84A2"), new(0, 45, 0));
        Ellipsoid(new(0, 2.15f, 0), new(0.2f, 0.26f, 0.2f), Hex(stone));
        if (glows)
            AddLamp(new(0, 1.3f, 0), 0.6f);
        return this;
    }

    public Props Banner(string cloth, string sign = "#FFF3D6", float h = 4)
    {
        Pole(new(0, h / 2, 0), 0.07f, h, "#7A4A44");
        Box(new(0.42f, h * 0.96f, 0), new(1, 0.08f, 0.08f), "#7A4A44");
        Box(new(0.46f, h * 0.62f, 0), new(0.78f, h * 0.62f, 0.04f), cloth, new(0, 0, 1.5f));
        Ellipsoid(new(0.47f, h * 0.74f, -0.03f), new(0.5f, 0.5f, 0.03f), Hex(sign));
        foreach (var y in new[] { 0.56f, 0.49f, 0.42f })
            Box(new(0.47f, h * y, -0.03f), new(0.42f, 0.1f, 0.03f), sign);
        Ellipsoid(new(0, h + 0.08f, 0), new(0.22f, 0.26f, 0.22f), Hex("#FFD766"));
        return this;
    }

    public Props Boat(string hull, string sail, bool glows = true)
    {
        for (var i = 0; i < 11; i++)
        {
            var t = i / 10f * 2 - 1;
            Add(
                Block, new(t * 2.3f, 0.25f + t * t * 0.45f, 0),
                new(0.6f, 0.62f, 1.5f * MathF.Sqrt(MathF.Max(0.06f, 1 - t * t * 0.92f))),
                Hex(hull), new(0, 0, t * 24));
        }
        Box(new(0, 0.62f, -0.62f), new(3.4f, 0.1f, 0.12f), "#F0B45C");
        Pole(new(0.2f, 2, 0), 0.08f, 3.4f, "#7A4A44");
        for (var i = 0; i < 5; i++)
            Box(new(0.25f, 1.3f + i * 0.5f, -0.12f), new(2.1f - i * 0.22f, 0.46f, 0.05f),
                i % 2 == 0 ? sail : "#F7E3BE");
        if (glows)
        {
            PaperLantern(new(-1.9f, 1.5f, -0.2f), 0.55f, "#FFB347");
            PaperLantern(new(1.9f, 1.5f, -0.2f), 0.55f, "#FF8A4C");
        }
        return this;
    }

    public Props Crate(float size, string wood = "#B9824F")
    {
        Box(new(0, size / 2, 0), new(size, size, size), wood);
        foreach (var y in new[] { 0.1f, 0.9f })
            Box(new(0, size * y, -size / 2), new(size * 1.04f, size * 0.16f, 0.08f), "#8A5A3C");
        Box(new(0, size / 2, -size / 2), new(size * 1.1f, size * 0.14f, 0.07f), "#8A5A3C", new(0, 0, 42));
        return this;
    }

    public Props Barrel(string wood = "#A9663F")
    {
        Add(
            Shapes.Lathe("Barrel", 16,
                [new(0, 0.5f), new(0.36f, 0.5f), new(0.4f, 0.48f), new(0.5f, 0), new(0.4f, -0.5f)]), new(0, 0.6f, 0),
            new(1.05f, 1.2f, 1.05f), Hex(wood));
        foreach (var y in new[] { 0.25f, 0.95f })
            Pole(new(0, y, 0), 0.49f, 0.1f, "#5A3F58");
        return this;
    }
}
