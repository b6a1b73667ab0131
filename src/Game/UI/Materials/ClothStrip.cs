using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A strip of cloth with notched ends, for short messages.</summary>
/// <param name="HasTick">True for a tick before the text, false for a cross, null for neither.</param>
sealed record ClothStrip(Color Color, bool? HasTick = null) : Artwork
{
    /// <summary>The width of the space for the tick or cross at the left end.</summary>
    public const float MarkWidth = 124;

    public override Vector4 Overhang => Overhangs.ForShadow(7, 22);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var strip = Skia.Polygon(new(area.Left, area.Top), new(area.Right, area.Top),
            new(area.Right - 26, area.MidY),
            new(area.Right, area.Bottom), new(area.Left, area.Bottom), new(area.Left + 26, area.MidY));
        canvas.DrawCloth(strip, Color.ToSkia(), 5, 7, 22);
        if (HasTick is { } isTick)
            canvas.DrawTickOrCross(Skia.Rect(area.Left + MarkWidth - 74, area.MidY - 28, 56, 56),
                isTick, Skia.Hex("#FFF8E4"),
                Skia.Hex("#F4DDB0"), Color.ToSkia());
    }
}
