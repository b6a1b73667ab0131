/*
 * Paints a picture as a paper cutout, with a shadow, an optional light rim and a dark outline
 * behind it. Paint works in device pixels: it maps the target rectangle through the canvas matrix,
 * resets that matrix and scales the picture once into a bitmap. The bitmap's alpha channel becomes
 * the shape that DrawShape tints for every layer, and DrawOutline widens it first. Layers go from
 * back to front, so each one leaves only its outer margin of the previous one visible.
 */
using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A picture that looks as if it were cut out of paper.</summary>
sealed record Cutout(SKImage Picture) : Artwork
{
    /// <summary>
    /// Entries are never removed and callers share the images, so a caller must not dispose what
    /// LoadPicture returns.
    /// </summary>
    static readonly ConcurrentDictionary<string, SKImage> LoadedPictures = [];

    public float OutlineWidth { get; init; } = 6;

    /// <summary>The width of the light rim around the dark outline.</summary>
    public float RimWidth { get; init; }

    public float ShadowSize { get; init; } = 14;

    public bool IsFlipped { get; init; }

    /// <summary>
    /// When set, the shape is filled with this colour instead of the picture, while shadow and
    /// outlines stay.
    /// </summary>
    public Color? SilhouetteColor { get; init; }

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(OutlineWidth + RimWidth, ShadowSize);

    public static SKImage LoadPicture(string name) =>
        LoadedPictures.GetOrAdd(name, static name =>
            SKImage.FromEncodedData(Resources.GetFilePath($"{ContentFiles.DefaultFolder}/pictures/cast/{name}.webp")));

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var scale = MathF.Min(area.Width / Picture.Width, area.Height / Picture.Height);
        // Centred horizontally but aligned to the bottom, so that figures of different proportions
        // stand on the same line.
        var pictureArea = SKRect.Create(area.MidX - Picture.Width * scale / 2, area.Bottom - Picture.Height * scale,
            Picture.Width * scale, Picture.Height * scale);
        var matrix = canvas.TotalMatrix;
        var pixelArea = matrix.MapRect(pictureArea);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ResetMatrix();
        // Mirrors everything drawn from here on, which is why the shadow's horizontal offset is
        // negated below: mirrored again, it still falls to the right.
        if (IsFlipped)
            canvas.Scale(-1, 1, pixelArea.MidX, 0);

        using var scaledPicture =
            new SKBitmap((int)MathF.Ceiling(pixelArea.Width), (int)MathF.Ceiling(pixelArea.Height));
        using (var pictureCanvas = new SKCanvas(scaledPicture))
            pictureCanvas.DrawImage(Picture, SKRect.Create(pixelArea.Width, pixelArea.Height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var shape = new SKBitmap();
        scaledPicture.ExtractAlpha(shape);
        var pixelsPerUnit = matrix.ScaleX;
        if (ShadowSize > 0)
            using (var blur = SKImageFilter.CreateBlur(ShadowSize / 2 * pixelsPerUnit, ShadowSize / 2 * pixelsPerUnit))
                DrawShape(Skia.Hex("#2A0F33").WithOpacity(0.5f),
                    new(ShadowSize * (IsFlipped ? -0.7f : 0.7f) * pixelsPerUnit, ShadowSize * pixelsPerUnit), blur);
        // The rim must come before the outline, which covers all of it except the outermost
        // RimWidth.
        if (RimWidth > 0)
            DrawOutline(Skia.Hex("#FFF4DC"), (OutlineWidth + RimWidth) * pixelsPerUnit);
        if (OutlineWidth > 0)
            DrawOutline(Skia.Ink, OutlineWidth * pixelsPerUnit);
        if (SilhouetteColor is { } color)
            DrawShape(color.ToSkia(), offset: default);
        else
            canvas.DrawBitmap(scaledPicture, pixelArea.Left, pixelArea.Top, default(SKSamplingOptions));

        // Blurring the shape makes it wider. Raising the contrast then makes its edge sharp again.
        void DrawOutline(SKColor color, float width)
        {
            var blurDeviation = width / 1.5f;
            // The outline ends 1.5 standard deviations outside the shape. There, the blurred shape's opacity is 0.0668
            // and falls by 0.1295 per standard deviation.
            var (outerEdgeOpacity, opacityLossPerPixel) = (0.0668f, 0.1295f / blurDeviation);
            // This contrast squeezes the change from clear to opaque into one pixel. For a width
            // of 6, the deviation is 4, the loss per pixel 0.0324 and the contrast about 30.9, so
            // the offset is about -1.56 and an opacity of 0.0668 becomes 0.5.
            var contrast = 1 / opacityLossPerPixel;
            using var contrastFilter = SKColorFilter.CreateColorMatrix(
            [
                1, 0, 0, 0, 0,
                0, 1, 0, 0, 0,
                0, 0, 1, 0, 0,
                0, 0, 0, contrast, 0.5f - outerEdgeOpacity * contrast,
            ]);
            using var blur = SKImageFilter.CreateBlur(blurDeviation, blurDeviation);
            using var filter = SKImageFilter.CreateColorFilter(contrastFilter, blur);
            DrawShape(color, offset: default, filter);
        }

        void DrawShape(SKColor color, SKPoint offset, SKImageFilter? filter = null)
        {
            using var paint = new SKPaint { Color = color, ImageFilter = filter };
            canvas.DrawBitmap(shape, pixelArea.Left + offset.X, pixelArea.Top + offset.Y,
                default(SKSamplingOptions), paint);
        }
    }
}
