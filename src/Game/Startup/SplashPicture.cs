/*
 * Paints the two pictures of the splash screen with Skia: the yard behind the scene and the title.
 * CreateYardTexture paints in the background at a reduced size and uses the picture cache, while
 * PaintTitle draws straight onto the canvas it is given. Both build up their picture from back to
 * front, so the order of the drawing calls matters.
 */
using Korvu.Engine.Storage;
using Korvu.Engine.Text;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Startup;

static class SplashPicture
{
    public const float YardWidth = 2600, YardHeight = 1080;

    const float MiddleX = YardWidth / 2, YardTextureScale = 0.6f;

    static readonly string YardFile = Resources.GetFilePath($"{ContentFiles.DefaultFolder}/arenas/yard.webp");

    /// <summary>
    /// The name contains the file's write time, so it changes when the picture is replaced. The
    /// texture measures 1560 by 648 pixels.
    /// </summary>
    public static Texture CreateYardTexture() =>
        Texture.PaintInBackground($"Yard {File.GetLastWriteTimeUtc(YardFile).Ticks:x}",
            (int)(YardWidth * YardTextureScale), (int)(YardHeight * YardTextureScale), static canvas =>
            {
                // PaintYard can use the full 2600 by 1080 coordinates because of this scale.
                canvas.Scale(YardTextureScale);
                PaintYard(canvas);
            }, mipmaps: false, cache: FileCaches.Pictures);

    static void PaintYard(SKCanvas canvas)
    {
        using (var yard = SKBitmap.Decode(YardFile))
        using (var blurPaint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2.5f, 2.5f) })
        {
            // Fits the width and keeps the proportions. As the picture is moved up by 170, it must
            // be at least 1250 high after scaling to reach the bottom.
            var scale = YardWidth / yard.Width;
            canvas.DrawBitmap(yard, SKRect.Create(0, -170, YardWidth, yard.Height * scale),
                new SKSamplingOptions(SKFilterMode.Linear), blurPaint);
        }
        canvas.DrawGlow(MiddleX, 470, radius: 900, Skia.Hex("#FFF3C4"), strength: 0.75f);
        canvas.DrawRays(MiddleX, 470, radius: 1300, Skia.Hex("#FFF6D2"), rayCount: 18, strength: 0.16f);
        // The vignette is clear up to 625 from its center and darkens until 1250. The upper
        // corners are about 1415 away and keep the full 0.6 through Clamp.
        using var shader = SKShader.CreateRadialGradient(new(MiddleX, 560), 1250,
            [Skia.Hex("#3A1030").WithOpacity(0), Skia.Hex("#3A1030").WithOpacity(0),
                Skia.Hex("#3A1030").WithOpacity(0.6f)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var vignette = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, YardWidth, YardHeight, vignette);
    }

    public static void PaintTitle(SKCanvas canvas, SKRect area)
    {
        const string title = "KORVU";
        using var font = new SKFont(Font.ExtraBold.Typeface, area.Height * 0.82f);
        // Taking 6 off here tightens the letters and also enters the sum, so the word stays
        // centered.
        var widths = title.Select(letter => font.MeasureText(letter.ToString()) - 6).ToArray();
        var x = area.MidX - widths.Sum() / 2;
        // Even-odd keeps the holes of letters open, but would also cut a hole wherever two letters
        // overlap.
        using var letters = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        for (var i = 0; i < title.Length; i++)
        {
            // Half the width is added before and half after, so x is the letter's middle in
            // between.
            x += widths[i] / 2;
            // 0 in the middle and 1 or -1 at the edges of the area, where a letter is turned by 11
            // degrees and lowered by 62.
            var positionOnArc = (x - area.MidX) / area.Width * 2;
            var (offsetY, tiltDegrees) = i % 2 == 0 ? (8, -3) : (-8, 3);
            using var strokes = font.GetTextPath(title[i].ToString());
            // Without Simplify, the outlines of a letter's strokes would be visible where the strokes overlap.
            using var letter = strokes.Simplify();
            // The letter must be centered on the origin before it is turned. Turning it after the
            // move would swing it around the canvas corner.
            letter.Transform(SKMatrix.CreateTranslation(-letter.Bounds.MidX, 0)
                .PostConcat(SKMatrix.CreateRotationDegrees(positionOnArc * 11 + tiltDegrees))
                .PostConcat(SKMatrix.CreateTranslation(x,
                    area.Top + area.Height * 0.72f + positionOnArc * positionOnArc * 62 + offsetY)));
            letters.AddPath(letter);
            x += widths[i] / 2;
        }

        using var titlePath = letters.Detach();
        const int depth = 20;
        canvas.StrokeBlurred(titlePath, Skia.Hex("#6A1E30").WithOpacity(0.35f), width: 64, blurSigma: 14);
        PaintLowered(depth, () => canvas.Stroke(titlePath, Skia.Ink, 44));
        canvas.Stroke(titlePath, Skia.Ink, 44);
        // Ten copies from 20 down to 2, the lowest first, overlap into one solid side. The face
        // then covers the top.
        for (var y = depth; y > 0; y -= 2)
            PaintLowered(y, () => canvas.Stroke(titlePath, Skia.Hex("#A8232F"), 23));
        canvas.Stroke(titlePath, Skia.Hex("#F2503F"), 23);
        canvas.FillWithGradient(titlePath, Skia.Hex("#FFFDF0"), Skia.Hex("#FFBE2E"));
        canvas.DrawBevel(titlePath, width: 9,
            SKColors.White.WithOpacity(0.9f), Skia.Hex("#E8842A").WithOpacity(0.65f));

        void PaintLowered(float distance, Action paint)
        {
            // Undoes the shift after each call. Otherwise the distances would add up.
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.Translate(0, distance);
            paint();
        }
    }
}
