/*
 * Times how long single artworks take to paint at fixed sizes and returns one line for each. Run
 * lists the samples and passes them to Measure, which paints each one repeatedly on its own bitmap
 * and reports the shortest time.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Korvu.Benchmarks;

public sealed class ArtworkPainting : IBenchmark
{
    /// <summary>
    /// The shortest of these rounds counts, so a slow first round or an interruption by another
    /// program does not distort the result.
    /// </summary>
    const int RoundCount = 7;

    public string Run() => string.Join("\n", new (Artwork Artwork, float Width, float Height)[]
    {
        (new FramedSheet(Palette.Lacquer, Palette.Cream), 860, 440),
        (new PaperScroll(Palette.Rose), 700, 900),
        (new WoodPlanks(Palette.Lacquer, IsUpright: true), 1116, 808),
        (new WoodBoard(Palette.Plum), 300, 90),
        (new PaperSheet(Palette.Cream), 300, 180),
        (new ClothSheet(Palette.Blue), 230, 100),
        (new TitleBand(Palette.Blue), 640, 96),
        (new ButtonFace(Tone.Gold, Theme.ButtonRadius), 330, 92),
        (new ButtonBody(Tone.Gold, Theme.ButtonRadius, Theme.ButtonDepth), 330, 104),
        (new RopeSpan(), 400, 12),
        (new Cutout(Cutout.LoadPicture("hero")), 420, 350),
        (new Cutout(Cutout.LoadPicture("hero")) { RimWidth = 12 }, 600, 700),
    }.Select(Measure));

    static string Measure((Artwork Artwork, float Width, float Height) sample)
    {
        var overhang = sample.Artwork.Overhang;
        // The overhang is how far an artwork paints beyond its rectangle; its X, Y, Z and W are
        // read as left, bottom, right and top.
        var (left, bottom, right, top) = (overhang.X, overhang.Y, overhang.Z, overhang.W);
        using var bitmap = new SKBitmap((int)(sample.Width + left + right), (int)(sample.Height + bottom + top));
        using var canvas = new SKCanvas(bitmap);
        var shortestMilliseconds = double.MaxValue;
        for (var round = 0; round < RoundCount; round++)
        {
            // Clearing belongs to the measured time. It removes the previous round, which would
            // otherwise show through translucent paint.
            var watch = Stopwatch.StartNew();
            canvas.Clear();
            // Starting at (left, top) instead of (0, 0) leaves room on the bitmap for the overhang
            // on those two sides.
            sample.Artwork.Paint(canvas, SKRect.Create(left, top, sample.Width, sample.Height));
            shortestMilliseconds = Math.Min(shortestMilliseconds, watch.Elapsed.TotalMilliseconds);
        }
        return $"{sample.Artwork.GetType().Name}, {sample.Width} x {sample.Height}: {shortestMilliseconds:F1} ms";
    }
}
