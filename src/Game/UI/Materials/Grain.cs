using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// A surface that is never quite even. Skia takes very long to reckon its noise, so each kind is a tile that is made once and repeated.
/// </summary>
sealed class Grain(int width, int height, params (float Across, float Down, float Strength)[] layers)
{
    /// <summary>Long streaks and, below them, broad ones.</summary>
    public static readonly Grain Wood = new(1024, 512, (0.004f, 0.07f, 0.2f), (0.002f, 0.018f, 0.18f));

    /// <summary>Clouds, and the felt of fibres.</summary>
    public static readonly Grain Paper = new(512, 512, (0.012f, 0.014f, 0.2f), (0.35f, 0.25f, 0.28f));

    readonly Lazy<SKImage> tile = new(() =>
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(new SKColor(128, 128, 128));
        var seed = 1;
        foreach (var (across, down, strength) in layers)
        {
            // One channel of the noise, stretched to the full range from black to white.
            const float contrast = 3.2f, middle = -1.1f;
            using var grey = SKColorFilter.CreateColorMatrix(
                [contrast, 0, 0, 0, middle, contrast, 0, 0, 0, middle, contrast, 0, 0, 0, middle, 0, 0, 0, 0, strength]);
            using var noise = SKShader.CreatePerlinNoiseFractalNoise(across, down, 3, seed++, new SKSizeI(width, height));
            using var paint = new SKPaint { Shader = noise, ColorFilter = grey };
            canvas.DrawPaint(paint);
        }
        return SKImage.FromBitmap(bitmap);
    });

    /// <summary>Makes the tiles while the game starts, before the first screen wants them.</summary>
    public static void Prepare() => Parallel.ForEach([Wood, Paper], static grain => _ = grain.tile.Value);

    /// <summary>Lays the unevenness over what is there, inside the shape.</summary>
    /// <param name="variant">Shifts the tile, so that neighbours are no twins.</param>
    public void Lay(SKCanvas canvas, SKPath shape, bool upright = false, int variant = 0)
    {
        var pose = SKMatrix.CreateTranslation(variant * 137, variant * 71);
        if (upright)
            pose = pose.PostConcat(SKMatrix.CreateRotationDegrees(90));
        using var shader = tile.Value.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, default(SKSamplingOptions), pose);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader, BlendMode = SKBlendMode.SoftLight };
        canvas.DrawPath(shape, paint);
    }
}
