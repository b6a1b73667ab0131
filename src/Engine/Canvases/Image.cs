namespace Korvu.Engine.Canvases;

/// <summary>Shows a sprite. It can be stretched between its borders, or partly filled like a progress bar.</summary>
public sealed class Image : Graphic
{
    public Image() => IsRaycastTarget = true;

    public Sprite Sprite { get; set; } = Sprite.White;

    /// <summary>Keeps the aspect ratio of the sprite and centres it.</summary>
    public bool PreserveAspect { get; set; }

    public FillDirection FillDirection { get; set; }

    /// <summary>
    /// The visible part of the image, from 0 to 1. Only used if <see cref="FillDirection"/> is not None.
    /// </summary>
    public float FillAmount { get; set; } = 1;

    public override Vector2 GetPreferredSize(float maxWidth) =>
        Sprite.Size - new Vector2(Sprite.Overhang.X + Sprite.Overhang.Z, Sprite.Overhang.Y + Sprite.Overhang.W);

    protected internal override void Draw(QuadBatcher quads)
    {
        // A transparent image only receives pointer events.
        if (Color.A <= 0)
            return;
        var region = Sprite.GetRegion(quads.PixelsPerUnit);
        var rect = RectTransform.Rect.Shrink(-Sprite.Overhang.X, -Sprite.Overhang.Y,
            -Sprite.Overhang.Z, -Sprite.Overhang.W);
        if (PreserveAspect)
            rect = FitAspect(rect);
        if (FillDirection == FillDirection.Clockwise)
            DrawSector(quads, region, rect);
        else if (FillDirection != FillDirection.None || Sprite.Border == Vector4.Zero)
            DrawRectangle(quads, region, rect);
        else
            DrawSliced(quads, region, rect);
    }

    Rect FitAspect(Rect rect)
    {
        var half = Sprite.Size * MathF.Min(rect.Width / Sprite.Size.X, rect.Height / Sprite.Size.Y) / 2;
        return new Rect(rect.Center - half, rect.Center + half);
    }

    void DrawRectangle(QuadBatcher quads, in AtlasRegion region, Rect rect)
    {
        var amount = Math.Clamp(FillAmount, 0, 1);
        var (from, to) = FillDirection switch
        {
            FillDirection.LeftToRight => (Vector2.Zero, new Vector2(amount, 1)),
            FillDirection.RightToLeft => (new Vector2(1 - amount, 0), Vector2.One),
            FillDirection.BottomToTop => (Vector2.Zero, new Vector2(1, amount)),
            _ => (Vector2.Zero, Vector2.One),
        };
        if (from.X >= to.X || from.Y >= to.Y)
            return;
        DrawPart(quads, region, new Rect(rect.PointAt(from), rect.PointAt(to)), from, to);
    }

    /// <summary>
    /// Draws nine parts: the corners keep their size, the edges stretch in one direction, and the middle in both.
    /// </summary>
    void DrawSliced(QuadBatcher quads, in AtlasRegion region, Rect rect)
    {
        var border = Sprite.Border;
        // If the rectangle is too small, the corners shrink.
        var borderScale = MathF.Min(1, MathF.Min(
            rect.Width / MathF.Max(border.X + border.Z, 1e-3f), rect.Height / MathF.Max(border.Y + border.W, 1e-3f)));
        ReadOnlySpan<float> x = [rect.Min.X, rect.Min.X + border.X * borderScale,
            rect.Max.X - border.Z * borderScale, rect.Max.X];
        ReadOnlySpan<float> y = [rect.Min.Y, rect.Min.Y + border.Y * borderScale,
            rect.Max.Y - border.W * borderScale, rect.Max.Y];
        ReadOnlySpan<float> u = [0, border.X / Sprite.Size.X, 1 - border.Z / Sprite.Size.X, 1];
        ReadOnlySpan<float> v = [0, border.Y / Sprite.Size.Y, 1 - border.W / Sprite.Size.Y, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    DrawPart(quads, region,
                        new Rect(new Vector2(x[column], y[row]), new Vector2(x[column + 1], y[row + 1])),
                        new Vector2(u[column], v[row]), new Vector2(u[column + 1], v[row + 1]));
    }

    /// <summary>
    /// Draws the part of the sprite between two points. The points are fractions from its lower left corner.
    /// </summary>
    void DrawPart(QuadBatcher quads, in AtlasRegion region, Rect rect, Vector2 from, Vector2 to)
    {
        var size = region.LowerRight - region.UpperLeft;
        quads.Add(region with
        {
            UpperLeft = region.UpperLeft + size * new Vector2(from.X, 1 - to.Y),
            LowerRight = region.UpperLeft + size * new Vector2(to.X, 1 - from.Y),
        }, rect, Color);
    }

    /// <summary>
    /// Draws the part that a clock hand has passed since twelve o'clock, as one triangle for each eighth of the circle.
    /// </summary>
    void DrawSector(QuadBatcher quads, in AtlasRegion region, Rect rect)
    {
        var end = Math.Clamp(FillAmount, 0, 1) * 8;
        for (var eighth = 0; eighth < end; eighth++)
            quads.Add(region.Page.Material,
            [
                CornerAt(region, rect, new Vector2(0.5f)),
                CornerAt(region, rect, EdgePoint(eighth)),
                CornerAt(region, rect, EdgePoint(MathF.Min(eighth + 1, end))),
            ]);

        static Vector2 EdgePoint(float eighths)
        {
            var (sine, cosine) = MathF.SinCos(eighths * MathF.PI / 4);
            return new Vector2(0.5f) + new Vector2(sine, cosine) / MathF.Max(MathF.Abs(sine), MathF.Abs(cosine)) / 2;
        }
    }

    QuadCorner CornerAt(in AtlasRegion region, Rect rect, Vector2 point) => new(new Vector3(rect.PointAt(point), 0),
        region.UpperLeft + (region.LowerRight - region.UpperLeft) * new Vector2(point.X, 1 - point.Y), Color);
}
