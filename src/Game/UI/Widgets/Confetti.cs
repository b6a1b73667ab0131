using Korvu.Engine.Effects;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Confetti for winners: many small pieces in the background, and a few large, blurred ones close to the viewer.
/// </summary>
static class Confetti
{
    /// <summary>Bright colours, and darker ones that look like the back of the paper.</summary>
    static readonly Color[] Colorful =
    [
        .. new[] { "#FFD23C", "#F09A1C", "#FF6A6A", "#D8344E", "#5AD0F8", "#2A86DC", "#F878C0", "#C040A8", "#8CF07A",
            "#38B05C", "#FFFFFF" }.Select(Color.Parse),
    ];

    /// <summary>For the opening of rewards.</summary>
    public static readonly Color[] Golden = [.. new[] { "#FFC92E", "#FFE27A", "#FFF3C0", "#FFA83A", "#FFC92E",
        "#F89AC8" }.Select(Color.Parse)];

    static readonly Gradient FadeOut = new((0, Color.White), (0.85f, Color.White), (1, Color.Clear));

    static readonly Sprite[] FarPieces = [PaintPiece(40, 20, 0.3f, 0), PaintPiece(40, 26, -0.4f, 0),
        PaintPiece(40, 12, 0.1f, 0), PaintPiece(34, 24, 0.6f, 0)];

    static readonly Sprite[] NearPieces = [PaintPiece(120, 80, 0.3f, 5), PaintPiece(120, 100, -0.4f, 10),
        PaintPiece(120, 76, 0.5f, 3)];

    extension(SceneObject parent)
    {
        /// <summary>Adds confetti behind everything that is added later.</summary>
        public SceneObject AddConfetti(Color[]? colors = null) =>
            parent.AddFallingPieces("Confetti", 42, new(14, 40), -100, FarPieces, colors ?? Colorful);

        /// <summary>Adds confetti close to the viewer.</summary>
        public SceneObject AddNearConfetti() =>
            parent.AddFallingPieces("Near confetti", 2.6f, new(64, 130), -300, NearPieces, Colorful);

        SceneObject AddFallingPieces(string name, float piecesPerSecond, RandomRange size, float gravity,
            Sprite[] pictures, Color[] colors)
        {
            var area = parent.AddArea(name);
            area.Place(new(0.5f, 1), new(0, 60), new(10));
            area.Object.Add<ParticleSystem>(particles =>
            {
                (particles.Loops, particles.IsPrewarmed, particles.ParticlesPerSecond,
                    particles.Lifetime, particles.Size) =
                    (true, true, piecesPerSecond, new(6, 9), size);
                (particles.Speed, particles.Gravity, particles.Drag, particles.DriftSpeed, particles.Spin) =
                    (new(10, 60), new(0, gravity, 0), 0.5f, 70, new(-170, 170));
                (particles.Shape, particles.Pictures, particles.Colors, particles.Angle) =
                    (ParticleShapes.Box(new(1900, 40, 0)), pictures, colors, new(0, 360));
                particles.ColorOverLife = FadeOut;
            });
            return area.Object;
        }
    }

    /// <summary>Paints a piece of paper with a fold in the middle. One half is lighter than the other.</summary>
    /// <param name="bend">How strongly the fold is shifted down. Negative values shift it up.</param>
    static Sprite PaintPiece(int width, int height, float bend, float blur) => new(width, height, canvas =>
    {
        var margin = blur * 2 + 1;
        var (left, right, top, bottom) = (margin, width - margin, margin, height - margin);
        var (middle, foldShift) = (width * 0.46f, (bottom - top) * 0.4f * bend);
        var (upperEdge, lowerEdge) = (top + MathF.Max(0, -foldShift), bottom - MathF.Max(0, foldShift));
        using var lightHalf =
            Skia.Polygon(new(left, upperEdge), new(middle, upperEdge + foldShift),
                new(middle, lowerEdge + foldShift), new(left, lowerEdge));
        using var darkHalf =
            Skia.Polygon(new(middle, upperEdge + foldShift), new(right, upperEdge), new(right, lowerEdge),
                new(middle, lowerEdge + foldShift));
        using var blurPaint = blur > 0 ? new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) } : null;
        canvas.SaveLayer(blurPaint);
        canvas.Fill(lightHalf, SKColors.White, Skia.Hex("#F0E8F4"));
        canvas.Fill(darkHalf, Skia.Hex("#DCCCE4"), Skia.Hex("#B8A4C8"));
        canvas.Restore();
    });
}
