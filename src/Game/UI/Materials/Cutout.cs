using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// A picture with a clear background as a paper puppet: ink around it, perhaps a rim of cream paper, and its shadow on what lies behind.
/// It stands on the lower edge, as large as fits.
/// </summary>
sealed record Cutout(SKImage Picture) : Artwork
{
    static readonly ConcurrentDictionary<string, SKImage> Cast = [];

    public float Ink { get; init; } = 6;

    public float Rim { get; init; }

    public float Shadow { get; init; } = 14;

    public bool IsFlipped { get; init; }

    /// <summary>Instead of the picture only its outline, filled with this colour.</summary>
    public Color? Silhouette { get; init; }

    public override Vector4 Overhang => Shade.Room(Ink + Rim, Shadow);

    /// <summary>One of those who ship with the game.</summary>
    public static SKImage Of(string name) =>
        Cast.GetOrAdd(name, static name => SKImage.FromEncodedData(Resources.File($"{ContentFiles.DefaultFolder}/pictures/cast/{name}.webp")));

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var scale = MathF.Min(area.Width / Picture.Width, area.Height / Picture.Height);
        var place = SKRect.Create(area.MidX - Picture.Width * scale / 2, area.Bottom - Picture.Height * scale, Picture.Width * scale, Picture.Height * scale);
        var pixels = canvas.TotalMatrix;
        var fine = pixels.MapRect(place);
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ResetMatrix();
        if (IsFlipped)
            canvas.Scale(-1, 1, fine.MidX, 0);

        // The picture at its final size, and its outline alone: both are drawn many times.
        using var picture = new SKBitmap((int)MathF.Ceiling(fine.Width), (int)MathF.Ceiling(fine.Height));
        using (var shrunk = new SKCanvas(picture))
            shrunk.DrawImage(Picture, SKRect.Create(fine.Width, fine.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var outline = new SKBitmap();
        picture.ExtractAlpha(outline);
        var unit = pixels.ScaleX;
        if (Shadow > 0)
            using (var soft = SKImageFilter.CreateBlur(Shadow / 2 * unit, Shadow / 2 * unit))
                Fill(Craft.Of("#2A0F33").Fade(0.5f), new(Shadow * (IsFlipped ? -0.7f : 0.7f) * unit, Shadow * unit), soft);
        if (Rim > 0)
            Grow(Craft.Of("#FFF4DC"), (Ink + Rim) * unit);
        if (Ink > 0)
            Grow(Craft.Ink, Ink * unit);
        if (Silhouette is { } color)
            Fill(color.ToSkia(), default);
        else
            canvas.DrawBitmap(picture, fine.Left, fine.Top, default(SKSamplingOptions));

        // Spread softly and then cut where the softness has that width. That takes as long for a wide rim as for thin ink.
        void Grow(SKColor tint, float by)
        {
            const float reach = 1.5f, cut = 0.0668f, slope = 0.1295f;
            var blur = by / reach;
            var steep = blur / slope;
            using var edge = SKColorFilter.CreateColorMatrix([1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, steep, 0.5f - cut * steep]);
            using var soft = SKImageFilter.CreateBlur(blur, blur);
            using var filter = SKImageFilter.CreateColorFilter(edge, soft);
            Fill(tint, default, filter);
        }

        void Fill(SKColor tint, SKPoint shift, SKImageFilter? filter = null)
        {
            using var paint = new SKPaint { Color = tint, ImageFilter = filter };
            canvas.DrawBitmap(outline, fine.Left + shift.X, fine.Top + shift.Y, default(SKSamplingOptions), paint);
        }
    }
}
