namespace Korvu.Arenas;

/// <summary>Sunlight that falls through a row of windows onto the ground and the table.</summary>
/// <param name="WindowEdgeHeights">The lower and the upper edge, measured from the ground.</param>
/// <param name="RayDirection">Must point down and towards the viewer.</param>
sealed record WindowLight(float WallZ, float WindowSpacing, (float From, float To) WallSpan,
    (float Low, float High) WindowEdgeHeights,
    Vector3 RayDirection, string Color)
{
    /// <summary>The surface of the table has height 0.</summary>
    const float GroundHeight = -1.6f;

    public void Paint(SKCanvas canvas, float heightAboveTable, Func<float, float, SKPoint> toTexture, float strength)
    {
        var longestRayLength = (WindowEdgeHeights.High + GroundHeight - heightAboveTable) / -RayDirection.Y;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = SKShader.CreateLinearGradient(
                toTexture(0, WallZ + RayDirection.Z * longestRayLength * 0.4f),
                toTexture(0, WallZ + RayDirection.Z * longestRayLength),
                [ArenaLayout.Hex(Color).WithOpacity(strength),
                    ArenaLayout.Hex(Color).WithOpacity(heightAboveTable < 0 ? strength * 0.8f : 0)],
                SKShaderTileMode.Clamp),
        };
        SKPoint ProjectToTexture(float x, float heightAboveGround)
        {
            var windowPoint = new Vector3(x, heightAboveGround + GroundHeight, WallZ);
            var litPoint = windowPoint + RayDirection * ((windowPoint.Y - heightAboveTable) / -RayDirection.Y);
            return toTexture(litPoint.X, litPoint.Z);
        }
        // At least 0.05 above the lit surface. The table is 1.6 above the ground.
        var lowestRayHeight = MathF.Max(WindowEdgeHeights.Low, heightAboveTable + 1.65f);
        for (var windowLeft = WallSpan.From; windowLeft < WallSpan.To; windowLeft += WindowSpacing)
            for (var paneColumn = 0; paneColumn < 4; paneColumn++)
                for (var paneRow = 0; paneRow < 3; paneRow++)
                {
                    var (left, right) =
                        (windowLeft + 0.2f + paneColumn * (WindowSpacing - 0.3f) / 4,
                            windowLeft + 0.1f + (paneColumn + 1) * (WindowSpacing - 0.3f) / 4);
                    var (bottom, top) =
                        (lowestRayHeight + paneRow * (WindowEdgeHeights.High - lowestRayHeight) / 3,
                            lowestRayHeight + (paneRow + 1) * (WindowEdgeHeights.High - lowestRayHeight) / 3 - 0.06f);
                    using var litArea = ArenaLayout.Polygon([
                        ProjectToTexture(left, bottom), ProjectToTexture(right, bottom),
                        ProjectToTexture(right, top), ProjectToTexture(left, top)]);
                    canvas.DrawPath(litArea, paint);
                }
    }
}
