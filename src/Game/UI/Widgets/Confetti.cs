/*
 * Adds endless falling paper to a screen by means of particle systems. AddConfetti and
 * AddLargeConfetti differ in numbers, pictures and colors, and both go through AddFallingPieces,
 * which sets up the emitter and returns its object. The pictures come from PaintFoldedPaper and
 * are kept in static fields, so all confetti shares them.
 */
using Korvu.Engine.Effects;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

/// <summary>Confetti in the background, and a few large, blurred pieces close to the viewer.</summary>
static class Confetti
{
    static readonly Color[] BrightColors =
    [
        .. new[] { "#FFD23C", "#F09A1C", "#FF6A6A", "#D8344E", "#5AD0F8", "#2A86DC", "#F878C0", "#C040A8", "#8CF07A",
            "#38B05C", "#FFFFFF" }.Select(Color.Parse),
    ];

    public static readonly Color[] GoldenColors = [.. new[] { "#FFC92E", "#FFE27A", "#FFF3C0", "#FFA83A", "#FFC92E",
        "#F89AC8" }.Select(Color.Parse)];

    /// <summary>
    /// Pieces stay opaque for 85% of their life: one that lives 6 seconds fades during the last
    /// 0.9.
    /// </summary>
    static readonly Gradient FadeOut = new((0, Color.White), (0.85f, Color.White), (1, Color.Clear));

    static readonly Sprite[] FarPieces =
    [
        PaintFoldedPaper(40, 20, bend: 0.3f, blur: 0), PaintFoldedPaper(40, 26, bend: -0.4f, blur: 0),
        PaintFoldedPaper(40, 12, bend: 0.1f, blur: 0), PaintFoldedPaper(34, 24, bend: 0.6f, blur: 0),
    ];

    static readonly Sprite[] NearPieces =
    [
        PaintFoldedPaper(120, 80, bend: 0.3f, blur: 5), PaintFoldedPaper(120, 100, bend: -0.4f, blur: 10),
        PaintFoldedPaper(120, 76, bend: 0.5f, blur: 3),
    ];

    extension(SceneObject parent)
    {
        // With 42 pieces a second that live 6 to 9 seconds, about 315 are in the air at once; of
        // the large ones, only about 20.
        public SceneObject AddConfetti(Color[]? colors = null) =>
            parent.AddFallingPieces("Confetti", piecesPerSecond: 42, size: new(14, 40), gravity: -100, FarPieces,
                colors ?? BrightColors);

        public SceneObject AddLargeConfetti() =>
            parent.AddFallingPieces("Near confetti", piecesPerSecond: 2.6f, size: new(64, 130), gravity: -300,
                NearPieces, BrightColors);

        SceneObject AddFallingPieces(string name, float piecesPerSecond, RandomRange size, float gravity,
            Sprite[] pictures, Color[] colors)
        {
            var area = parent.AddArea(name);
            // The emitter lies above the upper edge, so that new pieces fall into view rather than
            // appear in it.
            area.Place(new(0.5f, 1), new(0, 60), new(10));
            area.Object.Add<ParticleSystem>(particles =>
            {
                (particles.Loops, particles.IsPrewarmed, particles.ParticlesPerSecond,
                    particles.Lifetime, particles.Size) =
                    (true, true, piecesPerSecond, new(6, 9), size);
                (particles.Speed, particles.Acceleration, particles.Drag, particles.SwaySpeed, particles.Spin) =
                    (new(10, 60), new(0, gravity, 0), 0.5f, 70, new(-170, 170));
                (particles.EmissionShape, particles.Pictures, particles.Colors, particles.Angle) =
                    (EmissionShapes.Box(new(1900, 40, 0)), pictures, colors, new(0, 360));
                particles.ColorOverLife = FadeOut;
            });
            return area.Object;
        }
    }

    static Sprite PaintFoldedPaper(int width, int height, float bend, float blur) => new(width, height, canvas =>
    {
        // Leaves room for the blur, which would otherwise be cut off at the edge of the sprite: 11
        // for a blur of 5.
        var margin = blur * 2 + 1;
        var (left, right, top, bottom) = (margin, width - margin, margin, height - margin);
        var (foldX, foldOffsetY) = (width * 0.46f, (bottom - top) * 0.4f * bend);
        // A fold that hangs down shortens the sides from below, one that stands up shortens them
        // from above, so the fold stays within the margins. At 120 by 80 with bend 0.3 and blur 5,
        // the fold sinks by 6.96, and the lower edge moves from 69 up to 62.04.
        var (upperEdge, lowerEdge) = (top + MathF.Max(0, -foldOffsetY), bottom - MathF.Max(0, foldOffsetY));
        using var lightHalf =
            Skia.Polygon(new(left, upperEdge), new(foldX, upperEdge + foldOffsetY),
                new(foldX, lowerEdge + foldOffsetY), new(left, lowerEdge));
        using var darkHalf =
            Skia.Polygon(new(foldX, upperEdge + foldOffsetY), new(right, upperEdge), new(right, lowerEdge),
                new(foldX, lowerEdge + foldOffsetY));
        using var blurPaint = blur > 0 ? new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) } : null;
        // Both halves go into one layer, which is blurred as a whole at Restore; blurred one by
        // one, they would show a seam at the fold. A null paint leaves the layer sharp.
        canvas.SaveLayer(blurPaint);
        canvas.FillWithGradient(lightHalf, SKColors.White, Skia.Hex("#F0E8F4"));
        canvas.FillWithGradient(darkHalf, Skia.Hex("#DCCCE4"), Skia.Hex("#B8A4C8"));
        canvas.Restore();
    });
}
