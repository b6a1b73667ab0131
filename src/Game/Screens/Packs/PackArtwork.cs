using Korvu.Game.Screens.Shop;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Packs;

/// <summary>The picture on a card pack, with a seam where the pack is torn open.</summary>
sealed record PackArtwork(CardPackRarityEnum Kind) : Artwork
{
    /// <summary>The character is smaller than on packs in the shop, so that it fits below the seam.</summary>
    const float CharacterScale = 0.6f;

    public PackPrint Print => Kind switch
    {
        CardPackRarityEnum.Common => PackPrint.ForPack(CardPackType.Normal),
        CardPackRarityEnum.Rare => PackPrint.ForPack(CardPackType.Rare),
        CardPackRarityEnum.Epic => PackPrint.ForPack(CardPackType.Foil),
        CardPackRarityEnum.Legendary =>
            new(Skia.Hex("#D0A0FF"), Skia.Hex("#7A3AC4"), static () => Cutout.LoadPicture("wizard")),
        _ => PackPrint.ForDiscipline((int)Kind),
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
            using var body = Skia.RoundRect(Skia.Rect(-PackPrint.Width / 2, -height, PackPrint.Width, height), 0);
            print.Draw(canvas, body, height, height * CharacterScale * print.RelativeCharacterHeight);
        }
        var seam = area.Top + area.Height * PackMesh.TearLine;
        using var line = Skia.Line(Skia.Point(area.Left, seam), Skia.Point(area.Right, seam));
        canvas.DrawSeam(line, print.Dark);
    }
}
