/*
 * Picks a random fur and keeps it if it stands out from the average color of the held prop;
 * otherwise it picks among the furs that do.
 */
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>Chooses a fur that contrasts with the prop in the paws of the Korvu on a card.</summary>
static class FurChoice
{
    // The sum of the differences in red, green and blue, which is at most 765.
    const int MinContrast = 190;

    static readonly (string Name, SKColor Color)[] Furs =
    [
        ("Caramel", SKColor.Parse("#E9994C")), ("Snow", SKColor.Parse("#F4F7FC")), ("Cocoa", SKColor.Parse("#7C4B3A")),
        ("Ginger", SKColor.Parse("#E8633A")),
        ("Spotted", SKColor.Parse("#FDFBF7")), ("Golden", SKColor.Parse("#FFC93C")),
        ("Midnight", SKColor.Parse("#3B3F66")), ("Storm", SKColor.Parse("#7FA3C7")),
        ("Sandy", SKColor.Parse("#F0CF95")), ("Patchwork", SKColor.Parse("#FBF1E2")),
        ("Curly", SKColor.Parse("#F6C6CF")), ("Moss", SKColor.Parse("#7DB35A")),
    ];

    public static string ChooseFur(SKImage? propPicture, Random random)
    {
        // The only draw on every path, so the prop's color does not shift the random choices that
        // CardArtist makes afterwards.
        var randomIndex = random.Next(Furs.Length);
        if (propPicture is null)
            return Furs[randomIndex].Name;
        var propColor = GetAverageColor(propPicture);
        if (GetContrast(Furs[randomIndex].Color, propColor) >= MinContrast)
            return Furs[randomIndex].Name;
        // Against a prop of the color #FFC93C, Caramel reaches only 22 + 48 + 16 = 86 and drops
        // out, while Midnight reaches 376. The first draw is reused: index 9 among four furs gives
        // fur 1.
        var contrastingFurs = Array.FindAll(Furs, fur => GetContrast(fur.Color, propColor) >= MinContrast);
        return contrastingFurs.Length == 0 ? Furs[randomIndex].Name
            : contrastingFurs[randomIndex % contrastingFurs.Length].Name;
    }

    static int GetContrast(SKColor a, SKColor b) =>
        Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);

    static SKColor GetAverageColor(SKImage propPicture)
    {
        // Samples one pixel in 64. Transparent pixels and the dark outline are left out, as they
        // would darken the average.
        const int pixelStep = 8, maxOutlineBrightness = 150;
        using var bitmap = SKBitmap.FromImage(propPicture);
        var (red, green, blue, count) = (0, 0, 0, 0);
        for (var y = 0; y < bitmap.Height; y += pixelStep)
            for (var x = 0; x < bitmap.Width; x += pixelStep)
                if (bitmap.GetPixel(x, y) is { Alpha: > 200 } pixel
                    && pixel.Red + pixel.Green + pixel.Blue > maxOutlineBrightness)
                    (red, green, blue, count) = (red + pixel.Red, green + pixel.Green, blue + pixel.Blue, count + 1);
        // Black is the fallback for a picture without a usable pixel. Each fur differs from it by
        // at least 224, so the random one stays.
        return count == 0 ? SKColors.Black : new((byte)(red / count), (byte)(green / count), (byte)(blue / count));
    }
}
