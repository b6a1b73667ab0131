/*
 * Paints a hero's portrait as a rounded rectangle in the player's colour, with the face clipped to
 * that shape and the rim on top.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.History;

/// <param name="Picture">Null until the portrait is ready.</param>
sealed record HeroFlag(Color PlayerColor, SKImage? Picture) : Artwork
{
    const float RimWidth = 7, CornerRadius = 13;

    public override Vector4 Overhang => new(8);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var playerColor = PlayerColor.ToSkia();
        using var flag = Skia.RoundRect(SKRect.Inflate(area, -1, -1), CornerRadius);
        canvas.DrawShadow(flag, size: 4);
        canvas.FillWithGradient(flag, playerColor.Lighten(0.6f), playerColor.Lighten(0.25f));
        canvas.Save();
        canvas.ClipPath(flag, antialias: true);
        Medallion.PaintFace(canvas, Picture, area);
        canvas.Restore();
        // Drawn once the clip is lifted: 12 units of ink under 7 of colour leave a dark edge along
        // the rim.
        canvas.Stroke(flag, Skia.Ink, RimWidth + 5);
        canvas.Stroke(flag, playerColor.Lighten(0.1f), RimWidth);
    }
}
