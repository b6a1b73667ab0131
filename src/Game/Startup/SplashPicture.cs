using Korvu.Engine.Storage;
using Korvu.Engine.Text;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Startup;

/// <summary>The pictures on the splash screen: the yard in the evening, and the name of the game.</summary>
static class SplashPicture
{
    /// <summary>Wide enough for all screens.</summary>
    public const float Width = 2600, Height = 1080;

    const float Middle = Width / 2;

    static readonly string Yard = Resources.File($"{ContentFiles.DefaultFolder}/arenas/yard.webp");

    /// <summary>The background is blurred, so a lower resolution is enough.</summary>
    const float Sharpness = 0.6f;

    /// <summary>Painted on another thread and saved for the next start.</summary>
    public static Texture YardTexture() =>
        Texture.PaintInBackground($"Yard {File.GetLastWriteTimeUtc(Yard).Ticks:x}", (int)(Width * Sharpness),
            (int)(Height * Sharpness), static canvas =>
            {
                canvas.Scale(Sharpness);
                PaintYard(canvas);
            }, mipmaps: false, cache: KeptWork.Pictures);

    /// <summary>The yard of the dojo in the evening light, out of focus.</summary>
    static void PaintYard(SKCanvas canvas)
    {
        using (var yard = SKBitmap.Decode(Yard))
        using (var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2.5f, 2.5f) })
        {
            var scale = Width / yard.Width;
            canvas.DrawBitmap(yard, SKRect.Create(0, -170, Width, yard.Height * scale),
                new SKSamplingOptions(SKFilterMode.Linear), soft);
        }
        canvas.Glow(Middle, 470, 900, Craft.Of("#FFF3C4"), 0.75f);
        canvas.Rays(Middle, 470, 1300, Craft.Of("#FFF6D2"), 18, 0.16f);
        using var shader = SKShader.CreateRadialGradient(new(Middle, 560), 1250,
            [Craft.Of("#3A1030").Fade(0), Craft.Of("#3A1030").Fade(0), Craft.Of("#3A1030").Fade(0.6f)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var dusk = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, Width, Height, dusk);
    }

    /// <summary>Thick letters on an arc, lit from above.</summary>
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
            // Otherwise overlapping strokes would be visible inside the letter.
            using var letter = strokes.Simplify();
            letter.Transform(SKMatrix.CreateTranslation(-letter.Bounds.MidX, 0)
                .PostConcat(SKMatrix.CreateRotationDegrees(aside * 11 + turn))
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
}
