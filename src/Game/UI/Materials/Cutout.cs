using System.Collections.Concurrent;
using Korvu.Engine.Canvases;
using Korvu.Engine.Storage;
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
        Cast.GetOrAdd(name, static name => SKImage.FromEncodedData(Resources.File($"content/pictures/cast/{name}.webp")));

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var scale = MathF.Min(area.Width / Picture.Width, area.Height / Picture.Height);
        var place = SKRect.Create(area.MidX - Picture.Width * scale / 2, area.Bottom - Picture.Height * scale, Picture.Width * scale, Picture.Height * scale);
        if (IsFlipped)
            canvas.Scale(-1, 1, area.MidX, 0);
        if (Shadow > 0)
            Layer(Craft.Of("#2A0F33").Fade(0.5f), flat => SKImageFilter.CreateOffset(Shadow * (IsFlipped ? -0.7f : 0.7f), Shadow,
                SKImageFilter.CreateBlur(Shadow / 2, Shadow / 2, flat)));
        if (Rim > 0)
            Layer(Craft.Of("#FFF4DC"), flat => SKImageFilter.CreateDilate(Ink + Rim, Ink + Rim, flat));
        if (Ink > 0)
            Layer(Craft.Ink, flat => SKImageFilter.CreateDilate(Ink, Ink, flat));
        if (Silhouette is { } color)
            Layer(color.ToSkia(), static flat => flat);
        else
            Draw(null);

        void Layer(SKColor tint, Func<SKImageFilter, SKImageFilter> spread)
        {
            using var color = SKColorFilter.CreateBlendMode(tint, SKBlendMode.SrcIn);
            using var flat = SKImageFilter.CreateColorFilter(color);
            using var filter = spread(flat);
            using var paint = new SKPaint { ImageFilter = filter };
            Draw(paint);
        }

        void Draw(SKPaint? paint) => canvas.DrawImage(Picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }
}
