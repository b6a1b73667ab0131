/*
 * Paints the front of a pack for a rarity or discipline: the design fills the whole area, and a
 * seam is drawn across it. The seam uses the tear line of PackMesh, so it lies where strip and
 * pouch part.
 */
using Korvu.Game.Screens.Shop;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Packs;

sealed record PackArtwork(CardPackRarityEnum Kind) : Artwork
{
    const float KorvuScale = 0.6f;

    /// <summary>
    /// A value without a case of its own is taken as a discipline id, so a new rarity needs a case
    /// here.
    /// </summary>
    public PackDesign Design => Kind switch
    {
        CardPackRarityEnum.Common => PackDesign.ForPack(CardPackType.Normal),
        CardPackRarityEnum.Rare => PackDesign.ForPack(CardPackType.Rare),
        CardPackRarityEnum.Epic => PackDesign.ForPack(CardPackType.Foil),
        CardPackRarityEnum.Legendary =>
            new(Skia.Hex("#D0A0FF"), Skia.Hex("#7A3AC4"), static () => Cutout.LoadPicture("wizard")),
        // The other values are ids of disciplines.
        _ => PackDesign.ForDiscipline((int)Kind),
    };

    public override Vector4 Overhang => new(8);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var design = Design;
        using (new SKAutoCanvasRestore(canvas))
        {
            var scale = area.Width / PackDesign.Width;
            var height = area.Height / scale;
            // Puts the origin at the bottom centre in design units, so the shape extends upwards
            // to -height.
            canvas.Translate(area.MidX, area.Bottom);
            canvas.Scale(scale);
            using var packShape =
                Skia.RoundRect(Skia.Rect(-PackDesign.Width / 2, -height, PackDesign.Width, height), radius: 0);
            design.Draw(canvas, packShape, height, KorvuScale);
        }
        // The canvas is restored by now, so this is in area coordinates: 128 for a height of 800.
        var tearLineY = area.Top + area.Height * PackMesh.TearLineV;
        using var tearLine = Skia.Line(Skia.Point(area.Left, tearLineY), Skia.Point(area.Right, tearLineY));
        canvas.DrawSeam(tearLine, design.DarkColor);
    }
}
