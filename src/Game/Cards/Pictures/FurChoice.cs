using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>Chooses the fur of the creature on a card, so that it contrasts with the object in its paws.</summary>
static class FurChoice
{
    /// <summary>
    /// The minimum sum of the differences in red, green and blue. Between black and white, the sum is 765.
    /// </summary>
    const int MinContrast = 190;

    static readonly (string Fur, SKColor Color)[] Furs =
    [
        ("Caramel", SKColor.Parse("#E9994C")), ("Snow", SKColor.Parse("#F4F7FC")), ("Cocoa", SKColor.Parse("#7C4B3A")),
        ("Ginger", SKColor.Parse("#E8633A")),
        ("Spotted", SKColor.Parse("#FDFBF7")), ("Golden", SKColor.Parse("#FFC93C")),
        ("Midnight", SKColor.Parse("#3B3F66")), ("Storm", SKColor.Parse("#7FA3C7")),
        ("Sandy", SKColor.Parse("#F0CF95")), ("Patchwork", SKColor.Parse("#FBF1E2")),
        ("Curly", SKColor.Parse("#F6C6CF")), ("Moss", SKColor.Parse("#7DB35A")),
    ];

    /// <summary>Chooses a random fur whose colour differs enough from the object.</summary>
    public static string ChooseFur(SKImage? prop, Random random)
    {
        var randomIndex = random.Next(Furs.Length);
        if (prop is null)
            return Furs[randomIndex].Fur;
        var color = GetAverageColor(prop);
        if (Contrast(Furs[randomIndex].Color, color) >= MinContrast)
            return Furs[randomIndex].Fur;
        var contrastingFurs = Array.FindAll(Furs, fur => Contrast(fur.Color, color) >= MinContrast);
        return contrastingFurs.Length == 0 ? Furs[randomIndex].Fur
            : contrastingFurs[randomIndex % contrastingFurs.Length].Fur;
    }

    static int Contrast(SKColor a, SKColor b) =>
        Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);

    /// <summary>The average colour of an object. The ink outline does not count.</summary>
    static SKColor GetAverageColor(SKImage prop)
    {
        const int pixelStep = 8, maxInkBrightness = 150;
        using var picture = SKBitmap.FromImage(prop);
        var (red, green, blue, count) = (0, 0, 0, 0);
        for (var y = 0; y < picture.Height; y += pixelStep)
            for (var x = 0; x < picture.Width; x += pixelStep)
                if (picture.GetPixel(x, y) is { Alpha: > 200 } color
                    && color.Red + color.Green + color.Blue > maxInkBrightness)
                    (red, green, blue, count) = (red + color.Red, green + color.Green, blue + color.Blue, count + 1);
        return count == 0 ? SKColors.Black : new((byte)(red / count), (byte)(green / count), (byte)(blue / count));
    }
}
