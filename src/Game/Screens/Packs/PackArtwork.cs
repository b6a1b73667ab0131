using Korvu.Game.Screens.Shop;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Packs;

sealed record PackArtwork(CardPackRarityEnum Kind) : Artwork
{
    /// <summary>Makes the Korvu smaller than in other pictures of packs, so that it fits below the seam.</summary>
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
        var seamY = area.Top + area.Height * PackMesh.TearLineV;
        using var seam = Skia.Line(Skia.Point(area.Left, seamY), Skia.Point(area.Right, seamY));
        canvas.DrawSeam(seam, print.DarkColor);
    }
}
