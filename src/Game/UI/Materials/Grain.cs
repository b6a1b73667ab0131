using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// The uneven texture of wood or paper. Skia computes noise slowly, so the texture is a tile that is computed once and
/// then repeated.
/// </summary>
sealed class Grain(int width, int height, params (float FrequencyX, float FrequencyY, float Opacity)[] layers)
{
    public static readonly Grain Wood = new(1024, 512, (0.004f, 0.07f, 0.2f), (0.002f, 0.018f, 0.18f));

    public static readonly Grain Paper = new(512, 512, (0.012f, 0.014f, 0.2f), (0.35f, 0.25f, 0.28f));

    readonly Lazy<SKImage> tile = new(() =>
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height,
            SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(new SKColor(128, 128, 128));
        var seed = 1;
        foreach (var (frequencyX, frequencyY, opacity) in layers)
        {
            // Increases the contrast of the noise, so that it ranges from black to white.
            const float contrast = 3.2f, offset = -1.1f;
            using var toGrey = SKColorFilter.CreateColorMatrix(
            [
                contrast, 0, 0, 0, offset,
                contrast, 0, 0, 0, offset,
                contrast, 0, 0, 0, offset,
                0, 0, 0, 0, opacity,
            ]);
            using var noise = SKShader.CreatePerlinNoiseFractalNoise(frequencyX, frequencyY, 3, seed++,
                new SKSizeI(width, height));
            using var paint = new SKPaint { Shader = noise, ColorFilter = toGrey };
            canvas.DrawPaint(paint);
        }
        return SKImage.FromBitmap(bitmap);
    });

    /// <summary>Computes all tiles, so that the first screen does not have to wait for them.</summary>
    public static void ComputeTiles() => Parallel.ForEach([Wood, Paper], static grain => _ = grain.tile.Value);

    /// <summary>Draws the texture over everything inside the shape.</summary>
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
