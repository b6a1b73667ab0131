/*
 * Lays a repeating noise texture over shapes that are already coloured. Each instance computes its
 * grey tile on first use, and Draw blends it in with soft light, where mid grey leaves the colour
 * nearly unchanged.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The uneven texture of wood or paper.</summary>
sealed class Grain(int width, int height, params (float FrequencyX, float FrequencyY, float Opacity)[] layers)
{
    /// <summary>
    /// The frequency is much lower along x than along y, which stretches the noise into horizontal
    /// fibres.
    /// </summary>
    public static readonly Grain Wood = new(1024, 512, (0.004f, 0.07f, 0.2f), (0.002f, 0.018f, 0.18f));

    public static readonly Grain Paper = new(512, 512, (0.012f, 0.014f, 0.2f), (0.35f, 0.25f, 0.28f));

    // Skia computes noise slowly, so the texture repeats a tile that is computed only once.
    readonly Lazy<SKImage> tile = new(() =>
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height,
            SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(new SKColor(128, 128, 128));
        var seed = 1;
        foreach (var (frequencyX, frequencyY, opacity) in layers)
        {
            // Steepens the noise around its middle: 0.5 stays 0.5, while values below 0.34 turn
            // black and those above 0.66 white.
            const float contrast = 3.2f, offset = -1.1f;
            using var greyFilter = SKColorFilter.CreateColorMatrix(
            [
                contrast, 0, 0, 0, offset,
                contrast, 0, 0, 0, offset,
                contrast, 0, 0, 0, offset,
                0, 0, 0, 0, opacity,
            ]);
            // Passing the tile size makes the noise match at opposite edges, so repeats show no
            // seams. A new seed keeps the layers from resembling each other.
            using var noise = SKShader.CreatePerlinNoiseFractalNoise(frequencyX, frequencyY, numOctaves: 3, seed++,
                new SKSizeI(width, height));
            using var paint = new SKPaint { Shader = noise, ColorFilter = greyFilter };
            canvas.DrawPaint(paint);
        }
        return SKImage.FromBitmap(bitmap);
    });

    /// <summary>
    /// Spares the first Draw the wait. Lazy lets only one thread compute a tile.
    /// </summary>
    public static void PrecomputeTiles() => Parallel.ForEach([Wood, Paper], static grain => _ = grain.tile.Value);

    /// <param name="variant">Shifts the tile, so that neighbouring surfaces do not look the same.</param>
    public void Draw(SKCanvas canvas, SKPath shape, bool upright = false, int variant = 0)
    {
        var matrix = SKMatrix.CreateTranslation(variant * 137, variant * 71);
        if (upright)
            matrix = matrix.PostConcat(SKMatrix.CreateRotationDegrees(90));
        using var shader = tile.Value.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat,
            default(SKSamplingOptions), matrix);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader, BlendMode = SKBlendMode.SoftLight };
        canvas.DrawPath(shape, paint);
    }
}
