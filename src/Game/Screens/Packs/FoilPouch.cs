using Korvu.Game.Screens.Shop;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Packs;

/// <summary>The picture on a pack. Its upper strip can be torn off, so it has a seam there.</summary>
sealed record FoilPouch(CardPackRarityEnum Kind) : Artwork
{
    /// <summary>
    /// The height of the character, relative to the same picture in the shop. It must fit below the strip.
    /// </summary>
    const float CharacterHeight = 0.6f;

    public PackPrint Print => Kind switch
    {
        CardPackRarityEnum.Common => PackPrint.Of(CardPackType.Normal),
        CardPackRarityEnum.Rare => PackPrint.Of(CardPackType.Rare),
        CardPackRarityEnum.Epic => PackPrint.Of(CardPackType.Foil),
        CardPackRarityEnum.Legendary =>
            new(Skia.Hex("#D0A0FF"), Skia.Hex("#7A3AC4"), static () => Cutout.LoadPicture("wizard")),
        _ => PackPrint.OfDiscipline((int)Kind),
    };

    public override Vector4 Overhang => new(8);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var print = Print;
        using (new SKAutoCanvasRestore(canvas))
        {
            var scale = area.Width / PackPrint.Width;
            var height = area.Height / scale;
            canvas.Translate(area.MidX, area.Bottom);
            canvas.Scale(scale);
            using var pouch = Skia.RoundRect(Skia.Rect(-PackPrint.Width / 2, -height, PackPrint.Width, height), 0);
            print.Draw(canvas, pouch, height, height * CharacterHeight * print.Zoom);
        }
        // The seam where the strip is torn off.
        var seam = area.Top + area.Height * PouchShape.TearLine;
        using var line = Skia.Line(Skia.Point(area.Left, seam), Skia.Point(area.Right, seam));
        canvas.DrawSeam(line, print.Deep);
    }
}
