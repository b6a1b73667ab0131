using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// Paints the materials of the town with Skia: lacquered wood, paper, cloth, rope, brass and lantern light. The light
/// comes from the upper left, and things that can be pressed have an ink outline.
/// </summary>
static partial class Craft
{
    public static readonly SKColor Ink = Brush.Ink, Brass = Of("#F2B544"), Cream = Of("#FFF0D0");

    public static SKColor Of(string hex) => SKColor.Parse(hex);

    public static SKColor ToSkia(this Color color)
    {
        Color32 bytes = color;
        return new SKColor(bytes.R, bytes.G, bytes.B, bytes.A);
    }

    /// <summary>Darkens a colour without making it grey, for cloth in warm light.</summary>
    public static SKColor Deepen(this SKColor color, float amount) =>
        color.Mix(new SKColor((byte)(color.Red * 0.66f), (byte)(color.Green * 0.42f),
            (byte)(color.Blue * 0.5f)), amount);

    public static SKPoint At(float x, float y) => new(x, y);

    public static SKRect Box(float x, float y, float width, float height) => SKRect.Create(x, y, width, height);

    public static SKRect Moved(this SKRect area, float x, float y)
    {
        area.Offset(x, y);
        return area;
    }

    public static SKPath Round(SKRect area, float radius) =>
        Brush.Path(path => path.AddRoundRect(new SKRoundRect(area, radius)));

    public static SKPath Circle(float x, float y, float radius) => Brush.Path(path => path.AddCircle(x, y, radius));

    public static SKPath Line(params ReadOnlySpan<SKPoint> points) => Through(points, closed: false);

    public static SKPath Polygon(params ReadOnlySpan<SKPoint> points) => Through(points, closed: true);

    static SKPath Through(ReadOnlySpan<SKPoint> points, bool closed)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(points[0]);
        foreach (var point in points[1..])
            path.LineTo(point);
        if (closed)
            path.Close();
        return path.Detach();
    }
}
