/*
 * Paints two opaque-based textures in code with Skia: a round board with mats, rings and a paw,
 * and a garden ground with blots and flowers. Both lay down a gradient first and then draw details
 * over it, sharing one paint per picture. That paint's shader must be cleared before plain colours
 * show, and its style must suit the next shape.
 */
using Korvu.Engine.Rendering;
using SkiaSharp;

namespace Korvu.Engine.Tests.Table;

/// <summary>The painted grounds of the table.</summary>
static class Pictures
{
    public static Texture Board() => Texture.Paint("Board", 1280, 840, canvas =>
    {
        var center = new SKPoint(1024, 1024);
        // The drawing uses a square of 2048 units, squeezed to 0.625 across and about 0.41 down.
        // Circles therefore become ellipses in the texture.
        canvas.Scale(1280 / 2048f, 840 / 2048f);
        using var paint = new SKPaint { IsAntialias = true };
        Disc(1024, SKShader.CreateRadialGradient(center, 1024, [new(255, 240, 203), new(250, 219, 160), new(232, 176, 112)], [0, 0.62f, 1], SKShaderTileMode.Clamp));

        // Mats, a shade apart from each other.
        for (var row = 0; row < 8; row++)
            for (var column = -1; column < 8; column++)
            {
                paint.Color = ((row * 7 + column * 3) % 3) switch { 0 => new(150, 90, 50, 16), 1 => new(255, 255, 255, 26), _ => new(0, 0, 0, 0) };
                // Odd rows shift right by half a mat, 145 units, so column -1 is needed to fill
                // the gap at the left edge.
                canvas.DrawRect((column + row % 2 * 0.5f) * 290, row * 256, 290, 256, paint);
                paint.Color = new SKColor(150, 90, 60, 44);
                // Seams of 5 across and 7 down both come to about 3 pixels after the uneven
                // scaling.
                canvas.DrawRect((column + row % 2 * 0.5f) * 290, row * 256, 5, 256, paint);
                canvas.DrawRect((column + row % 2 * 0.5f) * 290, row * 256, 290, 7, paint);
            }

        Ring(900, 52, new(226, 98, 78));
        Ring(858, 8, new(226, 98, 78));
        // Ring leaves the paint on Stroke, which would turn the two bars into outlines.
        paint.Style = SKPaintStyle.Fill;
        paint.Color = new SKColor(226, 98, 78);
        // The bars run from the thin ring to the centre ring. That ring reaches out to 178, or x
        // 846 and 1202, so drawing it afterwards covers the bars' inner ends by 4 units.
        canvas.DrawRect(160, 1014, 690, 16, paint);
        canvas.DrawRect(1198, 1014, 690, 16, paint);
        Ring(170, 16, new(226, 98, 78));
        Paw(center, 1);

        void Disc(float size, SKShader shader)
        {
            paint.Shader = shader;
            canvas.DrawCircle(center, size, paint);
            paint.Shader = null;
        }

        void Ring(float size, float width, SKColor color)
        {
            (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, width, color);
            canvas.DrawCircle(center, size, paint);
        }

        void Paw(SKPoint at, float scale)
        {
            (paint.Style, paint.Color) = (SKPaintStyle.Fill, new SKColor(226, 98, 78));
            // Offsets and radii both grow with the scale, so the paw keeps its shape.
            canvas.DrawOval(at.X, at.Y + 34 * scale, 62 * scale, 50 * scale, paint);
            foreach (var (x, y) in new[] { (-78, -18), (-30, -66), (30, -66), (78, -18) })
                canvas.DrawOval(at.X + x * scale, at.Y + y * scale, 24 * scale, 32 * scale, paint);
        }
    }, mipmaps: false);

    public static Texture Garden() => Texture.Paint("Garden", 1024, 1024, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        // The corners lie about 724 from the middle, beyond the radius of 620, and Clamp gives
        // them the last colour.
        paint.Shader = SKShader.CreateRadialGradient(new(512, 512), 620, [new(160, 214, 118), new(104, 184, 122), new(52, 130, 122), new(38, 84, 112)], [0.3f, 0.5f, 0.75f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, 1024, 1024, paint);
        paint.Shader = null;
        // The fixed seed repeats the same picture. Both loops draw from this one sequence, so a
        // change to the number of blots also moves the flowers.
        var random = new Random(7);
        for (var i = 0; i < 260; i++)
        {
            paint.Color = i % 2 == 0 ? new SKColor(230, 255, 170, 22) : new SKColor(20, 80, 90, 20);
            canvas.DrawOval(random.Next(1024), random.Next(1024), random.Next(12, 46), random.Next(8, 30), paint);
        }
        // Fallen blossoms and small flowers.
        for (var i = 0; i < 500; i++)
        {
            // Of every four flowers one is white, one yellow and two pink.
            paint.Color = (i % 4) switch { 0 => new(255, 255, 255, 210), 1 => new(255, 226, 130, 220), _ => new(255, 176, 196, 220) };
            canvas.DrawCircle(random.Next(1024), random.Next(1024), 1.4f + i % 3 * 0.5f, paint);
        }
    }, mipmaps: false);
}
