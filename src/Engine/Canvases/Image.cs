/*
 * Draws a sprite from the atlas into its rectangle: whole, partly filled, or in nine slices that
 * keep the borders from stretching. Draw fetches the region for the current resolution, adjusts
 * the rectangle and picks one of three ways. They cut the picture by fractions of its size,
 * counted from the lower left, which DrawPart and GetTriangleCorner turn into texture coordinates
 * counted from the top.
 */
namespace Korvu.Engine.Canvases;

public sealed class Image : Graphic
{
    public Image() => IsRaycastTarget = true;

    public Sprite Sprite { get; set; } = Sprite.White;

    public bool PreserveAspect { get; set; }

    public FillDirection FillDirection { get; set; }

    /// <summary>From 0 to 1. Has no effect without a <see cref="FillDirection"/>.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>
    /// The overhang is drawn outside the rectangle, so it does not count.
    /// </summary>
    public override Vector2 GetPreferredSize(float maxWidth) =>
        Sprite.Size - new Vector2(Sprite.Overhang.X + Sprite.Overhang.Z, Sprite.Overhang.Y + Sprite.Overhang.W);

    protected internal override void Draw(QuadBatcher quads)
    {
        if (Color.A <= 0)
            return;
        var region = Sprite.GetOrPaintRegion(quads.PixelsPerUnit);
        // Negative amounts make Shrink enlarge the rectangle by the overhang.
        var rect = RectTransform.Rect.Shrink(-Sprite.Overhang.X, -Sprite.Overhang.Y,
            -Sprite.Overhang.Z, -Sprite.Overhang.W);
        if (PreserveAspect)
            rect = FitAspectRatio(rect);
        // A fill direction takes precedence over borders, so a sprite that fills up is stretched
        // without slices.
        if (FillDirection == FillDirection.Clockwise)
            DrawSector(quads, region, rect);
        else if (FillDirection != FillDirection.None || Sprite.Border == Vector4.Zero)
            DrawRectangle(quads, region, rect);
        else
            DrawNineSlice(quads, region, rect);
    }

    Rect FitAspectRatio(Rect rect)
    {
        // The smaller ratio makes the picture fit: 200 by 100 in a square of 300 gives min(1.5,
        // 3), so 300 by 150, centred.
        var halfSize = Sprite.Size * MathF.Min(rect.Width / Sprite.Size.X, rect.Height / Sprite.Size.Y) / 2;
        return new Rect(rect.Center - halfSize, rect.Center + halfSize);
    }

    void DrawRectangle(QuadBatcher quads, in AtlasRegion region, Rect rect)
    {
        var amount = Math.Clamp(FillAmount, 0, 1);
        var (minFraction, maxFraction) = FillDirection switch
        {
            FillDirection.LeftToRight => (Vector2.Zero, new Vector2(amount, 1)),
            FillDirection.RightToLeft => (new Vector2(1 - amount, 0), Vector2.One),
            FillDirection.BottomToTop => (Vector2.Zero, new Vector2(1, amount)),
            _ => (Vector2.Zero, Vector2.One),
        };
        // True at a fill amount of 0, when nothing is left to draw.
        if (minFraction.X >= maxFraction.X || minFraction.Y >= maxFraction.Y)
            return;
        var filledRect = new Rect(rect.PointAt(minFraction), rect.PointAt(maxFraction));
        DrawPart(quads, region, filledRect, minFraction, maxFraction);
    }

    void DrawNineSlice(QuadBatcher quads, in AtlasRegion region, Rect rect)
    {
        var border = Sprite.Border;
        // Squeezes borders that do not fit: 20 + 20 in a width of 30 gives 0.75, so 15 each. The
        // 1e-3 prevents division by zero without borders.
        var borderScale = MathF.Min(1, MathF.Min(
            rect.Width / MathF.Max(border.X + border.Z, 1e-3f), rect.Height / MathF.Max(border.Y + border.W, 1e-3f)));
        ReadOnlySpan<float> x = [rect.Min.X, rect.Min.X + border.X * borderScale,
            rect.Max.X - border.Z * borderScale, rect.Max.X];
        ReadOnlySpan<float> y = [rect.Min.Y, rect.Min.Y + border.Y * borderScale,
            rect.Max.Y - border.W * borderScale, rect.Max.Y];
        // These use the unscaled borders, so a squeezed slice still shows its whole part of the
        // picture.
        ReadOnlySpan<float> u = [0, border.X / Sprite.Size.X, 1 - border.Z / Sprite.Size.X, 1];
        ReadOnlySpan<float> v = [0, border.Y / Sprite.Size.Y, 1 - border.W / Sprite.Size.Y, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    DrawPart(quads, region,
                        new Rect(new Vector2(x[column], y[row]), new Vector2(x[column + 1], y[row + 1])),
                        new Vector2(u[column], v[row]), new Vector2(u[column + 1], v[row + 1]));
    }

    void DrawPart(QuadBatcher quads, in AtlasRegion region, Rect rect, Vector2 minFraction, Vector2 maxFraction)
    {
        // The vertical axis flips here: the bottom quarter, 0 to 0.25, takes the region from 0.75
        // to 1.
        var regionSize = region.LowerRight - region.UpperLeft;
        quads.Add(region with
        {
            UpperLeft = region.UpperLeft + regionSize * new Vector2(minFraction.X, 1 - maxFraction.Y),
            LowerRight = region.UpperLeft + regionSize * new Vector2(maxFraction.X, 1 - minFraction.Y),
        }, rect, Color);
    }

    void DrawSector(QuadBatcher quads, in AtlasRegion region, Rect rect)
    {
        // The sector reaches to the edge of the rectangle. One triangle per 45 degrees puts a point on each of its
        // corners.
        var filledEighths = Math.Clamp(FillAmount, 0, 1) * 8;
        // At a fill amount of 0.3 there are 2.4 eighths, so three triangles, the last from 2 to
        // 2.4.
        for (var eighth = 0; eighth < filledEighths; eighth++)
            quads.Add(region.Page.Material,
            [
                GetTriangleCorner(region, rect, new Vector2(0.5f)),
                GetTriangleCorner(region, rect, GetEdgePoint(eighth)),
                GetTriangleCorner(region, rect, GetEdgePoint(MathF.Min(eighth + 1, filledEighths))),
            ]);

        // Goes clockwise from the top: 0 gives (0.5, 1) and 1 the corner (1, 1). Dividing by the
        // larger part moves the point from the circle to the edge of the square.
        static Vector2 GetEdgePoint(float eighths)
        {
            var (sine, cosine) = MathF.SinCos(eighths * MathF.PI / 4);
            return new Vector2(0.5f) + new Vector2(sine, cosine) / MathF.Max(MathF.Abs(sine), MathF.Abs(cosine)) / 2;
        }
    }

    ShapeCorner GetTriangleCorner(in AtlasRegion region, Rect rect, Vector2 fraction) => new(
        new Vector3(rect.PointAt(fraction), 0),
        region.UpperLeft + (region.LowerRight - region.UpperLeft) * new Vector2(fraction.X, 1 - fraction.Y), Color);
}
