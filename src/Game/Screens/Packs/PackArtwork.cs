using Korvu.Game.Screens.Shop;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Packs;

sealed record PackArtwork(CardPackRarityEnum Kind) : Artwork
{
    /// <summary>The Korvu is smaller than in other pictures of packs, so that it fits below the tear line.</summary>
    const float KorvuScale = 0.6f;

    public PackPrint Print => Kind switch
    {
        CardPackRarityEnum.Common => PackPrint.ForPack(CardPackType.Normal),
        CardPackRarityEnum.Rare => PackPrint.ForPack(CardPackType.Rare),
        CardPackRarityEnum.Epic => PackPrint.ForPack(CardPackType.Foil),
        CardPackRarityEnum.Legendary =>
            new(Skia.Hex("#D0A0FF"), Skia.Hex("#7A3AC4"), static () => Cutout.LoadPicture("wizard")),
        // The other values are ids of disciplines.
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
            using var packShape =
                Skia.RoundRect(Skia.Rect(-PackPrint.Width / 2, -height, PackPrint.Width, height), radius: 0);
            print.Draw(canvas, packShape, height,
                korvuHeight: height * KorvuScale * print.RelativeKorvuHeight);
        }
        // V is 0 at the top of the pack and 1 at the bottom.
        var tearLineY = area.Top + area.Height * PackMesh.TearLineV;
        using var tearLine = Skia.Line(Skia.Point(area.Left, tearLineY), Skia.Point(area.Right, tearLineY));
        canvas.DrawSeam(tearLine, print.DarkColor);
    }
}
