/*
 * Paints the white sprites that particles use as pictures, mostly from radial gradients. Each
 * sprite is created once, when the class is initialized, and shared by all particle systems. White
 * keeps a particle's colour unchanged when the two are multiplied.
 */
using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Engine.Effects;

/// <summary>White pictures, which a <see cref="ParticleSystem"/> draws in its own colours.</summary>
public static class ParticlePictures
{
    public static Sprite Glow { get; } = CreateRadialGradient(64, (0, 1), (0.25f, 0.7f), (0.6f, 0.18f), (1, 0));

    /// <summary>
    /// Opaque up to 85% of the radius of 16 pixels, then fading out over about 2 pixels for a soft
    /// edge.
    /// </summary>
    public static Sprite Dot { get; } = CreateRadialGradient(32, (0, 1), (0.85f, 1), (0.97f, 0));

    public static Sprite Ring { get; } = CreateRadialGradient(128, (0.6f, 0), (0.82f, 0.5f), (0.92f, 1), (0.98f, 0));

    public static Sprite Star { get; } = new(64, 64, canvas =>
    {
        using var path = SKPath.ParseSvgPathData("M32 1 L37 27 L63 32 L37 37 L32 63 L27 37 L1 32 L27 27 Z");
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawPath(path, paint);
    });

    static Sprite CreateRadialGradient(int size, params (float Position, float Opacity)[] stops) =>
        new(size, size, canvas =>
        {
            var center = new SKPoint(size / 2f, size / 2f);
            // Stop positions are fractions of half the picture's size. Clamp continues the last
            // stop into the corners outside the circle, so the last opacity must be 0, or the
            // square would become visible.
            using var shader = SKShader.CreateRadialGradient(center, size / 2f,
                [.. stops.Select(stop => SKColors.White.WithAlpha((byte)(stop.Opacity * 255)))],
                [.. stops.Select(stop => stop.Position)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawRect(0, 0, size, size, paint);
        });
}
