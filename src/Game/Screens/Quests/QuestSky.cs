using SkiaSharp;

namespace Korvu.Game.Screens.Quests;

/// <summary>The background of the quests: the sky above the roofs of the town.</summary>
sealed record QuestSky : Artwork
{
    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area, area.Top, area.Bottom,
            [Craft.Of("#1F86EA"), Craft.Of("#4FB2F8"), Craft.Of("#96DCFF"), Craft.Of("#E4F7FF"), Craft.Of("#FFF0CF")],
            [0, 0.25f, 0.5f, 0.75f, 1]);
        canvas.Glow(area.Left + 320, 60, 1000, Craft.Of("#FFF8D8"), 0.7f);
        canvas.Rays(area.Left + 320, 60, 1500, Craft.Of("#FFFBE6"), 22, 0.3f);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)
            [(1700, 290, 420), (1070, 560, 360), (390, 720, 520), (1560, 700, 620)])
            Cloud(canvas, x, y, size);
        Hills(canvas, area, 920, 120, Craft.Of("#A6DDF4"));
        Hills(canvas, area, 970, 70, Craft.Of("#8FCDEB"));
        var random = new Random(4);
        for (var x = area.Left; x < area.Right + 200; x += 190 + random.Next(70))
            House(canvas, x, 1044 + random.Next(20), 150 + random.Next(60), area.Bottom);
        for (var x = area.Left + 90; x < area.Right; x += 236)
            Blossom(canvas, x, 1050 + random.Next(24), 50);
    }

    static void Cloud(SKCanvas canvas, float x, float y, float size)
    {
        using var cloud = Brush.Path(path =>
        {
            foreach (var (dx, dy, radius) in (ReadOnlySpan<(float, float, float)>)
                [(-0.36f, 0, 0.12f), (-0.2f, -0.07f, 0.17f), (0.02f, -0.12f, 0.22f),
                    (0.22f, -0.04f, 0.16f), (0.38f, 0.02f, 0.1f)])
                path.AddCircle(x + dx * size, y + dy * size, radius * size);
            path.AddRoundRect(new SKRoundRect(
                Craft.Box(x - size * 0.46f, y, size * 0.94f, size * 0.12f), size * 0.06f));
        });
        canvas.Fill(cloud, SKColors.White, Craft.Of("#CFEBFC"));
    }

    static void Hills(SKCanvas canvas, SKRect area, float y, float height, SKColor color)
    {
        using var hills = Brush.Path(path =>
        {
            path.MoveTo(area.Left, area.Bottom);
            for (var x = area.Left; x <= area.Right; x += 20)
                path.LineTo(x, y - height * (0.5f + 0.3f * MathF.Sin(x / 210 + y) + 0.2f * MathF.Sin(x / 87)));
            path.LineTo(area.Right, area.Bottom);
            path.Close();
        });
        canvas.Fill(hills, color.Light(0.2f), color);
    }

    static void House(SKCanvas canvas, float x, float y, float width, float ground)
    {
        using (var wall =
            Craft.Round(Craft.Box(x - width * 0.42f, y - 10, width * 0.84f, MathF.Max(120, ground - y + 20)), 4))
            canvas.Fill(wall, Craft.Of("#FFF0DA"), Craft.Of("#F3DCCB"));
        using var roof = Brush.Path(path =>
        {
            path.MoveTo(x - width * 0.62f, y);
            path.QuadTo(new(x - width * 0.36f, y - 10), new(x - width * 0.26f, y - width * 0.34f));
            path.LineTo(x + width * 0.26f, y - width * 0.34f);
            path.QuadTo(new(x + width * 0.36f, y - 10), new(x + width * 0.62f, y));
            path.Close();
        });
        canvas.Fill(roof, Craft.Of("#6C96E6"), Craft.Of("#3F66BC"));
        for (var i = -3; i <= 3; i++)
        {
            using var tiles =
                Craft.Line(new(x + i * width * 0.075f, y - width * 0.33f), new(x + i * width * 0.155f, y - 3));
            canvas.Stroke(tiles, Craft.Of("#2A4A98").Fade(0.4f), 3);
        }
    }

    static void Blossom(SKCanvas canvas, float x, float y, float size)
    {
        using var tree = Brush.Path(path =>
        {
            foreach (var (dx, dy, radius) in (ReadOnlySpan<(float, float, float)>)
                [(-0.7f, 0.1f, 0.6f), (0, -0.35f, 0.8f), (0.75f, 0.05f, 0.62f), (0.1f, 0.35f, 0.7f)])
                path.AddCircle(x + dx * size, y + dy * size, radius * size);
        });
        canvas.Fill(tree, Craft.Of("#FFD3E2"), Craft.Of("#EC7FA6"));
    }
}
