namespace Korvu.Arenas;

/// <summary>Sunlight that falls through a row of windows onto the ground and the table.</summary>
/// <param name="WindowSpacing">From the left edge of one window to the left edge of the next.</param>
/// <param name="WindowEdgeHeights">The lower and the upper edge, measured from the ground.</param>
/// <param name="RayDirection">Must point down and towards the viewer.</param>
sealed record WindowLight(float WallZ, float WindowSpacing, (float From, float To) WindowRowSpan,
    (float Low, float High) WindowEdgeHeights,
    Vector3 RayDirection, string Color)
{
    /// <summary>Measured from the table top, like all heights except those of the windows.</summary>
    const float GroundHeight = -1.6f;

    public void Paint(SKCanvas canvas, float litSurfaceHeight, Func<float, float, SKPoint> toTexture, float strength)
    {
        var longestRayFactor = (WindowEdgeHeights.High + GroundHeight - litSurfaceHeight) / -RayDirection.Y;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = SKShader.CreateLinearGradient(
                toTexture(0, WallZ + RayDirection.Z * longestRayFactor * 0.4f),
                toTexture(0, WallZ + RayDirection.Z * longestRayFactor),
                [ArenaLayout.ParseColor(Color).WithOpacity(strength),
                    ArenaLayout.ParseColor(Color).WithOpacity(litSurfaceHeight < 0 ? strength * 0.8f : 0)],
                SKShaderTileMode.Clamp),
        };
        SKPoint ProjectToTexture(float x, float heightAboveGround)
        {
            var windowPoint = new Vector3(x, heightAboveGround + GroundHeight, WallZ);
            var litPoint = windowPoint + RayDirection * ((windowPoint.Y - litSurfaceHeight) / -RayDirection.Y);
            return toTexture(litPoint.X, litPoint.Z);
        }
        // Parts of a window that are lower than the lit surface do not shine on that surface.
        var shiningWindowBottom = MathF.Max(WindowEdgeHeights.Low, litSurfaceHeight - GroundHeight + 0.05f);
        var shiningWindowHeight = WindowEdgeHeights.High - shiningWindowBottom;
        for (var windowLeft = WindowRowSpan.From; windowLeft < WindowRowSpan.To; windowLeft += WindowSpacing)
            for (var paneColumn = 0; paneColumn < 4; paneColumn++)
                for (var paneRow = 0; paneRow < 3; paneRow++)
                {
                    var (left, right) =
                        (windowLeft + 0.2f + paneColumn * (WindowSpacing - 0.3f) / 4,
                            windowLeft + 0.1f + (paneColumn + 1) * (WindowSpacing - 0.3f) / 4);
                    var (bottom, top) =
                        (shiningWindowBottom + paneRow * shiningWindowHeight / 3,
                            shiningWindowBottom + (paneRow + 1) * shiningWindowHeight / 3 - 0.06f);
                    using var litArea = ArenaLayout.Polygon([
                        ProjectToTexture(left, bottom), ProjectToTexture(right, bottom),
                        ProjectToTexture(right, top), ProjectToTexture(left, top)]);
                    canvas.DrawPath(litArea, paint);
                }
    }
}
