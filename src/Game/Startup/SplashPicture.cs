using Korvu.Engine.Text;
using Korvu.Game.UI.Materials;
using SkiaSharp;

namespace Korvu.Game.Startup;

/// <summary>The painted parts of the splash: the valley in the morning haze, and the name of the game.</summary>
static class SplashPicture
{
    /// <summary>Wide enough for every screen.</summary>
    public const float Width = 2600, Height = 1080;

    const float Middle = Width / 2;

    /// <summary>Sky, sun, and one layer of haze after the other, each nearer one darker and redder.</summary>
    public static void PaintValley(SKCanvas canvas)
    {
        using var sky = Craft.Round(Craft.Box(0, 0, Width, Height), 0);
        canvas.Fill(sky, Craft.Of("#FF8F55"), Craft.Of("#FFE7AC"));
        canvas.Glow(Middle, 560, 1150, Craft.Of("#FFF6D2"), 0.95f);
        canvas.Rays(Middle, 560, 1500, Craft.Of("#FFF6D2"), 18, 0.2f, 0);
        using var sun = Craft.Circle(Middle, 540, 318);
        canvas.Fill(sun, Craft.Of("#FFFDF0"), Craft.Of("#FFF1C4"));

        Hills(canvas, 690, 230, "#FDCB8E", 2);
        foreach (var x in (ReadOnlySpan<float>)[-1130, -380, 420, 1170])
            Pagoda(canvas, Middle + x, 690, 250, "#F8B67E");
        Haze(canvas, 700, 0.5f);
        Hills(canvas, 770, 150, "#F3A272", 5);
        Gate(canvas, Middle - 625, 860, 330, "#E57E5C");
        Gate(canvas, Middle + 625, 860, 330, "#E57E5C");
        Haze(canvas, 800, 0.45f);
        Hills(canvas, 850, 90, "#D96B55", 9);
        foreach (var (x, size) in (ReadOnlySpan<(float, float)>)[(-1220, 1.2f), (-890, 1), (905, 1.05f), (1230, 1.2f)])
            Pine(canvas, Middle + x, 930, size, "#AE4656");
        Haze(canvas, 930, 0.35f);
    }

    /// <summary>Thick letters on a bow, lit from above.</summary>
    public static void PaintTitle(SKCanvas canvas, SKRect area)
    {
        const string name = "KORVU";
        using var font = new SKFont(Font.ExtraBold.Typeface, area.Height * 0.82f);
        var widths = name.Select(letter => font.MeasureText(letter.ToString()) - 6).ToArray();
        var x = area.MidX - widths.Sum() / 2;
        using var letters = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        for (var i = 0; i < name.Length; i++)
        {
            x += widths[i] / 2;
            var aside = (x - area.MidX) / area.Width * 2;
            var (lift, turn) = i % 2 == 0 ? (8, -3) : (-8, 3);
            using var strokes = font.GetTextPath(name[i].ToString());
            // Strokes that cross would show in the letter's edge.
            using var letter = strokes.Simplify();
            letter.Transform(SKMatrix.CreateTranslation(-letter.Bounds.MidX, 0).PostConcat(SKMatrix.CreateRotationDegrees(aside * 11 + turn))
                .PostConcat(SKMatrix.CreateTranslation(x, area.Top + area.Height * 0.72f + aside * aside * 62 + lift)));
            letters.AddPath(letter);
            x += widths[i] / 2;
        }

        using var title = letters.Detach();
        const int depth = 20;
        canvas.SoftStroke(title, Craft.Of("#6A1E30").Fade(0.35f), 64, 14);
        Below(depth, () => canvas.Stroke(title, Craft.Ink, 44));
        canvas.Stroke(title, Craft.Ink, 44);
        for (var y = depth; y > 0; y -= 2)
            Below(y, () => canvas.Stroke(title, Craft.Of("#A8232F"), 23));
        canvas.Stroke(title, Craft.Of("#F2503F"), 23);
        canvas.Fill(title, Craft.Of("#FFFDF0"), Craft.Of("#FFBE2E"));
        canvas.Edges(title, 9, SKColors.White.Fade(0.9f), Craft.Of("#E8842A").Fade(0.65f));

        void Below(float y, Action paint)
        {
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.Translate(0, y);
            paint();
        }
    }

    static void Haze(SKCanvas canvas, float y, float strength)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, y - 260), new(0, y + 60), [Craft.Of("#FFEFC6").Fade(0), Craft.Of("#FFEFC6").Fade(strength)],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, y - 260, Width, Height - y + 260, paint);
    }

    static void Hills(SKCanvas canvas, float y, float height, string color, int seed)
    {
        const int step = 260;
        var random = new Random(seed);
        using var hills = Brush.Path(path =>
        {
            path.MoveTo(0, Height);
            path.LineTo(0, y);
            for (var x = 0; x < Width; x += step)
                path.QuadTo(new(x + step / 2, y - height * (0.4f + random.NextSingle())), new(x + step, y + random.Next(-20, 20)));
            path.LineTo(Width, Height);
            path.Close();
        });
        canvas.Fill(hills, Craft.Of(color), Craft.Of(color).Light(0.25f));
    }

    static void Gate(SKCanvas canvas, float x, float foot, float height, string color)
    {
        var (half, top) = (height * 0.42f, foot - height);
        using var gate = Brush.Path(path =>
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                path.AddPoly([new(x + side * half * 0.8f - 15, top + 20), new(x + side * half * 0.8f + 15, top + 20), new(x + side * half * 0.94f + 18, foot), new(x + side * half * 0.94f - 18, foot)]);
            path.AddRect(SKRect.Create(x - half * 1.02f, top + height * 0.27f, half * 2.04f, 26));
            path.AddRect(SKRect.Create(x - 17, top + 20, 34, height * 0.28f));
            path.MoveTo(x - half * 1.36f, top - 34);
            path.QuadTo(new(x, top + 22), new(x + half * 1.36f, top - 34));
            path.LineTo(x + half * 1.24f, top + 14);
            path.QuadTo(new(x, top + 54), new(x - half * 1.24f, top + 14));
            path.Close();
        });
        canvas.Fill(gate, Craft.Of(color), Craft.Of(color).Light(0.3f));
    }

    static void Pagoda(SKCanvas canvas, float x, float foot, float height, string color)
    {
        using var tower = Brush.Path(path =>
        {
            path.AddRect(SKRect.Create(x - 4, foot - height * 1.2f, 8, height * 0.3f));
            for (var i = 0; i < 3; i++)
            {
                var (half, y, floor) = (height * (0.44f - i * 0.1f), foot - height * (0.26f + i * 0.3f), height * 0.3f);
                path.AddRect(SKRect.Create(x - half * 0.6f, y, half * 1.2f, floor));
                path.MoveTo(x - half * 1.1f, y - 4);
                path.QuadTo(new(x - half * 0.6f, y - 4), new(x - half * 0.36f, y - floor * 0.4f));
                path.LineTo(x + half * 0.36f, y - floor * 0.4f);
                path.QuadTo(new(x + half * 0.6f, y - 4), new(x + half * 1.1f, y - 4));
                path.LineTo(x + half * 0.9f, y + 14);
                path.LineTo(x - half * 0.9f, y + 14);
                path.Close();
            }
        });
        canvas.Fill(tower, Craft.Of(color), Craft.Of(color).Light(0.3f));
    }

    /// <summary>A bent trunk with flat cushions of needles.</summary>
    static void Pine(SKCanvas canvas, float x, float foot, float size, string color)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, foot);
        canvas.Scale(x < Middle ? size : -size, size);
        using var trunk = Brush.Path(static path =>
        {
            path.MoveTo(0, 40);
            path.CubicTo(new(40, -90), new(-70, -150), new(-10, -250));
            path.CubicTo(new(20, -300), new(70, -320), new(60, -390));
        });
        canvas.Stroke(trunk, Craft.Of(color).Shade(0.2f), 34);
        foreach (var (left, y, width) in (ReadOnlySpan<(float, float, float)>)[(-150, -190, 170), (60, -235, 150), (-120, -320, 190), (20, -425, 170)])
        {
            using var cushion = Brush.Path(path =>
            {
                for (var i = 0; i < 4; i++)
                    path.AddOval(SKRect.Create(left + i * width * 0.22f, y - (i is 1 or 2 ? 34 : 12), width * 0.42f, 74));
                path.AddRoundRect(new SKRoundRect(SKRect.Create(left, y + 14, width * 1.08f, 46), 23));
            });
            canvas.Fill(cushion, Craft.Of(color).Light(0.16f), Craft.Of(color));
        }
    }
}
