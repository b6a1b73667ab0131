using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// Paints shapes, and materials such as wood, paper, cloth, rope and brass. The light comes from the upper left.
/// </summary>
static partial class Skia
{
    public static readonly SKColor Ink = new(43, 27, 46), Cream = Hex("#FFF0D0"), PaleCream = new(255, 246, 224),
        Brass = Hex("#F2B544"), Gold = new(255, 205, 74);

    public static SKColor Hex(string hex) => SKColor.Parse(hex);

    public static SKColor ToSkia(this Color color)
    {
        Color32 bytes = color;
        return new SKColor(bytes.R, bytes.G, bytes.B, bytes.A);
    }

    /// <summary>Darkens a colour without making it grey, for the shadows on cloth.</summary>
    public static SKColor Deepen(this SKColor color, float amount) =>
        color.Mix(new SKColor((byte)(color.Red * 0.66f), (byte)(color.Green * 0.42f),
            (byte)(color.Blue * 0.5f)), amount);

    public static SKPoint Point(float x, float y) => new(x, y);

    public static SKRect Rect(float x, float y, float width, float height) => SKRect.Create(x, y, width, height);

    public static SKRect MovedBy(this SKRect area, float x, float y)
    {
        area.Offset(x, y);
        return area;
    }

    public static SKPath RoundRect(SKRect area, float radius) =>
        Path(path => path.AddRoundRect(new SKRoundRect(area, radius)));

    public static SKPath Circle(float x, float y, float radius) => Path(path => path.AddCircle(x, y, radius));

    public static SKPath Line(params ReadOnlySpan<SKPoint> points) => CreatePath(points, closed: false);

    public static SKPath Polygon(params ReadOnlySpan<SKPoint> points) => CreatePath(points, closed: true);

    static SKPath CreatePath(ReadOnlySpan<SKPoint> points, bool closed)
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
