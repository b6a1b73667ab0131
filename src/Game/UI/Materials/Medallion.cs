using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A portrait of a Korvu in a round brass frame.</summary>
/// <param name="Picture">Null while the picture is loading.</param>
sealed record Medallion(SKImage? Picture) : Artwork
{
    public override Vector4 Overhang => new(20, 26, 22, 14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var radius = area.Width / 2;
        using var disc = Skia.Circle(area.MidX, area.MidY, radius - 4);
        canvas.DrawShadow(disc, 12);
        canvas.FillWithGradient(disc, Skia.Hex("#9FE0FF"), Skia.Hex("#3F9FE0"));
        canvas.Save();
        canvas.ClipPath(disc, antialias: true);
        canvas.DrawRays(area.MidX, area.MidY, radius, SKColors.White, rayCount: 12, strength: 0.4f);
        PaintFace(canvas, Picture, area);
        canvas.Restore();
        canvas.DrawRing(area.MidX, area.MidY, radius - 4, width: area.Width * 0.065f);
    }

    /// <summary>The caller must clip what extends beyond the frame, such as a tall hat.</summary>
    internal static void PaintFace(SKCanvas canvas, SKImage? picture, SKRect frame)
    {
        if (picture is null)
            return;
        const int headWidthInPicture = 880;
        var (width, height) =
            (picture.Width * frame.Width / headWidthInPicture, picture.Height * frame.Width / headWidthInPicture);
        canvas.DrawImage(picture,
            SKRect.Create(frame.MidX - width / 2, frame.Top + frame.Height * 1.01f - height, width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
