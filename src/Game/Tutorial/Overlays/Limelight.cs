/*
 * Covers its rectangle with a translucent dark colour and leaves up to four rounded openings over
 * the children of Lamps. Draw turns the lamps into rectangles in its own local space, DrawDark
 * fills the space around them with plain strips, and DrawHole darkens the four corners of each
 * rectangle so that it looks rounded. Both share one material, whose texture is white with a
 * circle cut out. Lamps has to be set before the first Draw.
 */
using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>The dark of the stage, with a hole for each lamp that is on.</summary>
sealed class Limelight : Graphic
{
    const int Picture = 256, MostHoles = 4;

    /// <summary>
    /// This texture coordinate lies about one pixel in from the corner (0.004 × 256 ≈ 1), outside
    /// the cleared circle, so the strips get the full Color.
    /// </summary>
    static readonly Vector2 Dark = new(0.004f);

    readonly Material material = new("Limelight", Shader.Unlit) { Blend = Blend.Transparent, TwoSided = true, MainTexture = Hole };

    public Limelight() => Color = Color.Parse("#2E1A5C").WithAlpha(0.64f);

    public SceneObject Lamps { get; set; } = null!;

    static Texture Hole { get; } = Texture.Paint("Limelight", Picture, Picture, static canvas =>
    {
        canvas.Clear(SKColors.White);
        using var light = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Clear };
        canvas.DrawCircle(Picture / 2, Picture / 2, Picture / 2 - 2, light);
    }, mipmaps: false);

    protected override void Draw(QuadBatcher quads)
    {
        Span<Rect> holes = stackalloc Rect[MostHoles];
        var count = 0;
        // A lamp scaled to almost nothing gets no hole, and lamps after the fourth are passed
        // over, since the buffer has four places.
        foreach (var lamp in Lamps.Children)
            if (lamp.IsActive && count < MostHoles && lamp.LocalScale.X > 0.01f)
                holes[count++] = AreaOf(lamp);
        DrawDark(quads, holes[..count]);
        foreach (var hole in holes[..count])
            DrawHole(quads, hole);
    }

    Rect AreaOf(SceneObject lamp)
    {
        var rect = RectTransform.Of(lamp).Rect;
        var (min, max) = (Object.ToLocal(lamp.ToWorld(new(rect.Min, 0))), Object.ToLocal(lamp.ToWorld(new(rect.Max, 0))));
        return new(new(min.X, min.Y), new(max.X, max.Y));
    }

    /// <summary>Everything but the holes, in strips between their edges.</summary>
    void DrawDark(QuadBatcher quads, ReadOnlySpan<Rect> holes)
    {
        var whole = RectTransform.Rect;
        Span<float> edges = stackalloc float[2 * MostHoles + 2];
        var used = 0;
        edges[used++] = whole.Min.Y;
        foreach (var hole in holes)
            (edges[used++], edges[used++]) = (Math.Clamp(hole.Min.Y, whole.Min.Y, whole.Max.Y), Math.Clamp(hole.Max.Y, whole.Min.Y, whole.Max.Y));
        edges[used++] = whole.Max.Y;
        edges = edges[..used];
        // Once the edges are sorted, no hole begins or ends inside a strip, so testing the strip's
        // middle settles which holes cross it.
        edges.Sort();
        for (var i = 1; i < used; i++)
        {
            if (edges[i] <= edges[i - 1])
                continue;
            var (middle, left) = ((edges[i] + edges[i - 1]) / 2, whole.Min.X);
            while (left < whole.Max.X)
            {
                // Up to the next hole in this strip, and on behind it.
                var (right, behind) = (whole.Max.X, whole.Max.X);
                // Picks the leftmost hole that still ends beyond left. In a strip from -400 to 400
                // with a hole from 0 to 100, -400 to 0 is drawn, then 100 to 400. Where holes
                // overlap, right can fall behind left and nothing is drawn, but left still grows,
                // so the loop ends.
                foreach (var hole in holes)
                    if (middle > hole.Min.Y && middle < hole.Max.Y && hole.Max.X > left && hole.Min.X < right)
                        (right, behind) = (hole.Min.X, hole.Max.X);
                if (right > left)
                    quads.Add(material, new Rect(new(left, edges[i - 1]), new(right, edges[i])), Dark, Dark, Color);
                left = behind;
            }
        }
    }

    /// <summary>The corners keep their roundness, however long the sides are.</summary>
    void DrawHole(QuadBatcher quads, Rect hole)
    {
        var corner = MathF.Min(HighlightOverlay.Rounding, MathF.Min(hole.Width, hole.Height) / 2);
        ReadOnlySpan<float> x = [hole.Min.X, hole.Min.X + corner, hole.Max.X - corner, hole.Max.X];
        ReadOnlySpan<float> y = [hole.Min.Y, hole.Min.Y + corner, hole.Max.Y - corner, hole.Max.Y];
        ReadOnlySpan<float> part = [0, 0.5f, 0.5f, 1];
        // Steps of two visit the outer rows and columns, which gives four corner pieces with a
        // quarter of the texture each; the cross between them stays open.
        for (var row = 0; row < 3; row += 2)
            for (var column = 0; column < 3; column += 2)
                quads.Add(material, new Rect(new(x[column], y[row]), new(x[column + 1], y[row + 1])),
                    new(part[column], 1 - part[row + 1]), new(part[column + 1], 1 - part[row]), Color);
    }
}
