using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// A picture as a paper cutout, with an ink outline, an optional cream rim and a shadow. It stands on the lower edge of
/// its rectangle and is as large as possible.
/// </summary>
sealed record Cutout(SKImage Picture) : Artwork
{
    static readonly ConcurrentDictionary<string, SKImage> Pictures = [];

    public float Ink { get; init; } = 6;

    public float Rim { get; init; }

    public float Shadow { get; init; } = 14;

    public bool IsFlipped { get; init; }

    /// <summary>If set, only the silhouette is drawn, in this colour.</summary>
    public Color? Silhouette { get; init; }

    public override Vector4 Overhang => Overhangs.ForShadow(Ink + Rim, Shadow);

    /// <summary>One of the pictures that ship with the game.</summary>
    public static SKImage LoadPicture(string name) =>
        Pictures.GetOrAdd(name, static name =>
            SKImage.FromEncodedData(Resources.File($"{ContentFiles.DefaultFolder}/pictures/cast/{name}.webp")));

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var scale = MathF.Min(area.Width / Picture.Width, area.Height / Picture.Height);
        var place = SKRect.Create(area.MidX - Picture.Width * scale / 2, area.Bottom - Picture.Height * scale,
            Picture.Width * scale, Picture.Height * scale);
        var matrix = canvas.TotalMatrix;
        var pixelArea = matrix.MapRect(place);
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ResetMatrix();
        if (IsFlipped)
            canvas.Scale(-1, 1, pixelArea.MidX, 0);

        // The scaled picture and its outline are both drawn several times, so they are prepared once.
        using var picture = new SKBitmap((int)MathF.Ceiling(pixelArea.Width), (int)MathF.Ceiling(pixelArea.Height));
        using (var smallCanvas = new SKCanvas(picture))
            smallCanvas.DrawImage(Picture, SKRect.Create(pixelArea.Width, pixelArea.Height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var outline = new SKBitmap();
        picture.ExtractAlpha(outline);
        var unit = matrix.ScaleX;
        if (Shadow > 0)
            using (var soft = SKImageFilter.CreateBlur(Shadow / 2 * unit, Shadow / 2 * unit))
                Fill(Skia.Hex("#2A0F33").WithOpacity(0.5f),
                    new(Shadow * (IsFlipped ? -0.7f : 0.7f) * unit, Shadow * unit), soft);
        if (Rim > 0)
            DrawOutline(Skia.Hex("#FFF4DC"), (Ink + Rim) * unit);
        if (Ink > 0)
            DrawOutline(Skia.Ink, Ink * unit);
        if (Silhouette is { } color)
            Fill(color.ToSkia(), default);
        else
            canvas.DrawBitmap(picture, pixelArea.Left, pixelArea.Top, default(SKSamplingOptions));

        // Blurs the shape and cuts the blur at the right distance. That is equally fast for thin outlines and wide
        // rims.
        void DrawOutline(SKColor tint, float by)
        {
            const float reach = 1.5f, cut = 0.0668f, slope = 0.1295f;
            var blur = by / reach;
            var steep = blur / slope;
            using var edge =
                SKColorFilter.CreateColorMatrix([1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0,
                    steep, 0.5f - cut * steep]);
            using var soft = SKImageFilter.CreateBlur(blur, blur);
            using var filter = SKImageFilter.CreateColorFilter(edge, soft);
            Fill(tint, default, filter);
        }

        void Fill(SKColor tint, SKPoint shift, SKImageFilter? filter = null)
        {
            using var paint = new SKPaint { Color = tint, ImageFilter = filter };
            canvas.DrawBitmap(outline, pixelArea.Left + shift.X, pixelArea.Top + shift.Y,
                default(SKSamplingOptions), paint);
        }
    }
}
