using Korvu.Engine.Canvases;
using Korvu.Engine.Effects;
using Korvu.Game.UI.Materials;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

/// <summary>Paper that rains on winners: small and many behind them, few and out of focus right before one's eyes.</summary>
static class Confetti
{
    static readonly Color[] Dyed = [.. new[] { "#FFD23C", "#FF6A6A", "#5AD0F8", "#F878C0", "#8CF07A", "#FFFFFF" }.Select(Color.Parse)];

    /// <summary>For what is precious.</summary>
    public static readonly Color[] Golden = [.. new[] { "#FFC92E", "#FFE27A", "#FFF3C0", "#FFA83A", "#FFC92E", "#F89AC8" }.Select(Color.Parse)];

    static readonly Gradient Paper = new((0, Color.White), (0.85f, Color.White), (1, Color.Clear));

    static readonly Sprite Slip = Of(26, 16, 0), Curl = Of(12, 30, 0), Near = Of(80, 56, 6);

    extension(SceneObject parent)
    {
        /// <summary>What falls behind whatever is added later.</summary>
        public SceneObject AddConfetti(Color[]? colors = null) => parent.AddRain("Confetti", 34, new(14, 30), -100, [Slip, Curl, Slip], colors ?? Dyed);

        /// <summary>What falls before everything.</summary>
        public SceneObject AddNearConfetti() => parent.AddRain("Near confetti", 2.2f, new(70, 130), -300, [Near], Dyed);

        SceneObject AddRain(string name, float rate, Spread size, float fall, Sprite[] pictures, Color[] colors)
        {
            var cloud = parent.AddArea(name);
            cloud.At(new(0.5f, 1), new(0, 60), new(10));
            cloud.Object.Add<ParticleSystem>(rain =>
            {
                (rain.Loops, rain.IsWarm, rain.Rate, rain.Lifetime, rain.Size) = (true, true, rate, new(6, 9), size);
                (rain.Speed, rain.Gravity, rain.Drag, rain.Wander, rain.Spin) = (new(10, 60), new(0, fall, 0), 0.5f, 70, new(-170, 170));
                (rain.Shape, rain.Pictures, rain.Colors, rain.Angle) = (ParticleShapes.Box(new(1900, 40, 0)), pictures, colors, new(0, 360));
                rain.ColorOverLife = Paper;
            });
            return cloud.Object;
        }
    }

    static Sprite Of(int width, int height, float blur) => new(width, height, canvas =>
    {
        var edge = blur * 2 + 1;
        using var slip = Craft.Round(Craft.Box(edge, edge, width - 2 * edge, height - 2 * edge), 2);
        using var soft = blur > 0 ? new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) } : null;
        canvas.SaveLayer(soft);
        canvas.Fill(slip, SKColors.White, Craft.Of("#D8D0E0"));
        canvas.Restore();
    });
}
