/*
 * Provides the shared palette and the small helpers that turn numbers, colours and points into
 * SkiaSharp values. The path helpers build a new path on each call, and the caller has to dispose
 * it. Line and Polygon differ only in whether ConnectPoints closes the outline.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>Paints shapes and materials, such as wood and paper, with SkiaSharp.</summary>
static partial class Skia
{
    public static readonly SKColor Ink = new(43, 27, 46), Cream = Hex("#FFF0D0"), PaleCream = new(255, 246, 224),
        Brass = Hex("#F2B544"), Gold = new(255, 205, 74);

    public static SKColor Hex(string hex) => SKColor.Parse(hex);

    public static SKColor ToSkia(this Color color)
    {
        Color32 color32 = color;
        return new SKColor(color32.R, color32.G, color32.B, color32.A);
    }

    /// <summary>
    /// Green loses most and red least, so the colour shifts towards red as it darkens. A grey of
    /// 200 is mixed with about (132, 84, 100).
    /// </summary>
    public static SKColor DarkenAndRedden(this SKColor color, float amount) =>
        color.Mix(new SKColor((byte)(color.Red * 0.66f), (byte)(color.Green * 0.42f),
            (byte)(color.Blue * 0.5f)), amount);

    public static SKPoint Point(float x, float y) => new(x, y);

    public static SKRect Rect(float x, float y, float width, float height) => SKRect.Create(x, y, width, height);

    public static SKRect MovedBy(this SKRect area, float x, float y)
    {
        // SKRect is a struct, so this moves a copy and the caller's rectangle stays put.
        area.Offset(x, y);
        return area;
    }

    public static SKPath RoundRect(SKRect area, float radius) =>
        Path(builder => builder.AddRoundRect(new SKRoundRect(area, radius)));

    public static SKPath Circle(float x, float y, float radius) => Path(builder => builder.AddCircle(x, y, radius));

    public static SKPath Line(params ReadOnlySpan<SKPoint> points) => ConnectPoints(points, closed: false);

    public static SKPath Polygon(params ReadOnlySpan<SKPoint> points) => ConnectPoints(points, closed: true);

    static SKPath ConnectPoints(ReadOnlySpan<SKPoint> points, bool closed)
    {
        using var builder = new SKPathBuilder();
        // Needs at least one point; an empty span throws here.
        builder.MoveTo(points[0]);
        foreach (var point in points[1..])
            builder.LineTo(point);
        if (closed)
            builder.Close();
        // Detach hands the path over, so it outlives the builder disposed here.
        return builder.Detach();
    }
}
