using Korvu.Engine.Storage;
using Korvu.Engine.Text;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Startup;

/// <summary>The pictures on the splash screen: the yard in the evening, and the name of the game.</summary>
static class SplashPicture
{
    /// <summary>The size of the yard's picture. It is wide enough for all screens.</summary>
    public const float Width = 2600, Height = 1080;

    const float Middle = Width / 2;

    static readonly string YardFile = Resources.GetFilePath($"{ContentFiles.DefaultFolder}/arenas/yard.webp");

    /// <summary>The yard is blurred, so a lower resolution is enough.</summary>
    const float Resolution = 0.6f;

    /// <summary>The picture is painted on another thread and saved for the next start.</summary>
    public static Texture CreateYardTexture() =>
        Texture.PaintInBackground($"Yard {File.GetLastWriteTimeUtc(YardFile).Ticks:x}", (int)(Width * Resolution),
            (int)(Height * Resolution), static canvas =>
            {
                canvas.Scale(Resolution);
                PaintYard(canvas);
            }, mipmaps: false, cache: BuildCache.Pictures);

    static void PaintYard(SKCanvas canvas)
    {
        using (var yard = SKBitmap.Decode(YardFile))
        using (var blurPaint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2.5f, 2.5f) })
        {
            var scale = Width / yard.Width;
            canvas.DrawBitmap(yard, SKRect.Create(0, -170, Width, yard.Height * scale),
                new SKSamplingOptions(SKFilterMode.Linear), blurPaint);
        }
        canvas.DrawGlow(Middle, 470, 900, Skia.Hex("#FFF3C4"), 0.75f);
        canvas.DrawRays(Middle, 470, 1300, Skia.Hex("#FFF6D2"), 18, 0.16f);
        using var shader = SKShader.CreateRadialGradient(new(Middle, 560), 1250,
            [Skia.Hex("#3A1030").WithOpacity(0), Skia.Hex("#3A1030").WithOpacity(0),
                Skia.Hex("#3A1030").WithOpacity(0.6f)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var dusk = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, Width, Height, dusk);
    }

    /// <summary>Paints the name of the game in thick letters on an arc.</summary>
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
            var positionOnArc = (x - area.MidX) / area.Width * 2;
            var (offsetY, turn) = i % 2 == 0 ? (8, -3) : (-8, 3);
            using var strokes = font.GetTextPath(name[i].ToString());
            // Combines the strokes of the letter. Otherwise their outlines would be visible where they overlap.
            using var letter = strokes.Simplify();
            letter.Transform(SKMatrix.CreateTranslation(-letter.Bounds.MidX, 0)
                .PostConcat(SKMatrix.CreateRotationDegrees(positionOnArc * 11 + turn))
                .PostConcat(SKMatrix.CreateTranslation(x,
                    area.Top + area.Height * 0.72f + positionOnArc * positionOnArc * 62 + offsetY)));
            letters.AddPath(letter);
            x += widths[i] / 2;
        }

        using var title = letters.Detach();
        const int depth = 20;
        canvas.StrokeBlurred(title, Skia.Hex("#6A1E30").WithOpacity(0.35f), 64, 14);
        PaintLowered(depth, () => canvas.Stroke(title, Skia.Ink, 44));
        canvas.Stroke(title, Skia.Ink, 44);
        for (var y = depth; y > 0; y -= 2)
            PaintLowered(y, () => canvas.Stroke(title, Skia.Hex("#A8232F"), 23));
        canvas.Stroke(title, Skia.Hex("#F2503F"), 23);
        canvas.Fill(title, Skia.Hex("#FFFDF0"), Skia.Hex("#FFBE2E"));
        canvas.DrawBevel(title, 9, SKColors.White.WithOpacity(0.9f), Skia.Hex("#E8842A").WithOpacity(0.65f));

        void PaintLowered(float distance, Action paint)
        {
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.Translate(0, distance);
            paint();
        }
    }
}
