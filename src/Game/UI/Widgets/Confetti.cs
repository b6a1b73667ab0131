using Korvu.Engine.Effects;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Confetti for winners: many small pieces in the background, and a few large, blurred ones close to the viewer.
/// </summary>
static class Confetti
{
    /// <summary>Each colour has a darker one for the back of the paper.</summary>
    static readonly Color[] Colorful =
    [
        .. new[] { "#FFD23C", "#F09A1C", "#FF6A6A", "#D8344E", "#5AD0F8", "#2A86DC", "#F878C0", "#C040A8", "#8CF07A",
            "#38B05C", "#FFFFFF" }.Select(Color.Parse),
    ];

    /// <summary>For special rewards.</summary>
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

        SceneObject AddFallingPieces(string name, float rate, RandomRange size, float fall,
            Sprite[] pictures, Color[] colors)
        {
            var cloud = parent.AddArea(name);
            cloud.At(new(0.5f, 1), new(0, 60), new(10));
            cloud.Object.Add<ParticleSystem>(rain =>
            {
                (rain.Loops, rain.IsPrewarmed, rain.Rate, rain.Lifetime, rain.Size) =
                    (true, true, rate, new(6, 9), size);
                (rain.Speed, rain.Gravity, rain.Drag, rain.Wander, rain.Spin) =
                    (new(10, 60), new(0, fall, 0), 0.5f, 70, new(-170, 170));
                (rain.Shape, rain.Pictures, rain.Colors, rain.Angle) =
                    (ParticleShapes.Box(new(1900, 40, 0)), pictures, colors, new(0, 360));
                rain.ColorOverLife = FadeOut;
            });
            return cloud.Object;
        }
    }

    /// <summary>Paints a piece of paper that is folded across its middle. One half is lighter.</summary>
    /// <param name="bend">How far the fold is moved sideways, as a fraction of the height.</param>
    static Sprite PaintPiece(int width, int height, float bend, float blur) => new(width, height, canvas =>
    {
        var edge = blur * 2 + 1;
        var (left, right, top, bottom) = (edge, width - edge, edge, height - edge);
        var (middle, lift) = (width * 0.46f, (bottom - top) * 0.4f * bend);
        var (high, low) = (top + MathF.Max(0, -lift), bottom - MathF.Max(0, lift));
        using var lit =
            Skia.Polygon(new(left, high), new(middle, high + lift), new(middle, low + lift), new(left, low));
        using var dark = Skia.Polygon(new(middle, high + lift), new(right, high), new(right, low),
            new(middle, low + lift));
        using var soft = blur > 0 ? new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) } : null;
        canvas.SaveLayer(soft);
        canvas.Fill(lit, SKColors.White, Skia.Hex("#F0E8F4"));
        canvas.Fill(dark, Skia.Hex("#DCCCE4"), Skia.Hex("#B8A4C8"));
        canvas.Restore();
    });
}
