using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>Somebody's face in a round brass frame.</summary>
/// <param name="Picture">None while there is no picture yet.</param>
sealed record Medallion(SKImage? Picture) : Artwork
{
    public override Vector4 Overhang => new(20, 26, 22, 14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var radius = area.Width / 2;
        using var disc = Craft.Circle(area.MidX, area.MidY, radius - 4);
        canvas.Cast(disc, 12);
        canvas.Fill(disc, Craft.Of("#9FE0FF"), Craft.Of("#3F9FE0"));
        canvas.Save();
        canvas.ClipPath(disc, antialias: true);
        canvas.Rays(area.MidX, area.MidY, radius, SKColors.White, 12, 0.4f);
        if (Picture is not null)
        {
            // Only the head, which is what one knows people by, and at one scale: a tall hat leaves the frame, not the face.
            var (width, height) = (Picture.Width * area.Width / 880, Picture.Height * area.Width / 880);
            canvas.DrawImage(Picture, SKRect.Create(area.MidX - width / 2, area.Top + area.Height * 1.01f - height, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        canvas.Restore();
        canvas.Ring(area.MidX, area.MidY, radius - 4, area.Width * 0.065f);
    }
}
