/*
 * Paints the wooden tablet of one trait category. While the rarity is null, it shows dull wood and
 * a faint icon; afterwards the wood is bright, and the icon and an added gem take the rarity's
 * colour.
 */
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Creation;

/// <param name="Rarity">Null before the trait is revealed.</param>
sealed record TraitTablet(string Category, KorvuRarityEnum? Rarity) : Artwork
{
    /// <summary>
    /// The gem is centred only 10 inside the right edge, so it is painted partly beyond the area
    /// and needs this room.
    /// </summary>
    public override Vector4 Overhang => new(14, 40, 34, 20);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var sharpShape = Skia.Polygon(new(area.MidX, area.Top), new(area.Right, area.Top + 40),
            new(area.Right, area.Bottom),
            new(area.Left, area.Bottom), new(area.Left, area.Top + 40));
        using var roundCorners = SKPathEffect.CreateCorner(20);
        using var paint = new SKPaint { PathEffect = roundCorners };
        // Turns the rounded corners into a real outline, which the wood and its shadow then
        // follow. If that yields null, a copy of the sharp shape is used, because both paths are
        // disposed separately.
        using var shape = paint.GetFillPath(sharpShape) ?? new SKPath(sharpShape);
        canvas.DrawWood(shape, Skia.Hex(Rarity is null ? "#7E4A4A" : "#F6C88A"), shadowSize: 14);
        canvas.DrawRivet(area.MidX, area.Top + 28, 8);
        var iconCenter = new SKPoint(area.Left + 70, area.MidY + 14);
        if (Rarity is not { } rarity)
        {
            canvas.DrawIcon(Emblems.GetTraitCategoryIcon(Category), iconCenter, 92,
                Skia.Hex("#2E1528").WithOpacity(0.6f));
            return;
        }
        var rarityColor = Emblems.GetRarityColor((CardRarityEnum)rarity);
        canvas.DrawOutlinedIcon(Emblems.GetTraitCategoryIcon(Category), iconCenter.X, iconCenter.Y, 88,
            rarityColor.Lighten(0.7f), rarityColor, outlineWidth: 5);
        Emblems.PaintGem(canvas, new(area.Right - 10, area.Top + 42), (CardRarityEnum)rarity, 32);
    }
}
