using System.Diagnostics;
using SkiaSharp;

namespace Korvu.Benchmarks;

/// <summary>Measures how long it takes to paint each artwork of the user interface, such as paper.</summary>
public sealed class ArtworkPainting : IBenchmark
{
    const int Rounds = 7;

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

    static string Measure((Artwork Artwork, float Width, float Height) item)
    {
        var overhang = item.Artwork.Overhang;
        using var bitmap = new SKBitmap((int)(item.Width + overhang.X + overhang.Z),
            (int)(item.Height + overhang.Y + overhang.W));
        using var canvas = new SKCanvas(bitmap);
        var shortestTime = double.MaxValue;
        for (var round = 0; round < Rounds; round++)
        {
            var watch = Stopwatch.StartNew();
            canvas.Clear();
            item.Artwork.Paint(canvas, SKRect.Create(overhang.X, overhang.W, item.Width, item.Height));
            shortestTime = Math.Min(shortestTime, watch.Elapsed.TotalMilliseconds);
        }
        return $"{item.Artwork.GetType().Name}, {item.Width} x {item.Height}: {shortestTime:F1} ms";
    }
}
