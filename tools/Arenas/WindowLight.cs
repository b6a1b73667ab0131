namespace Korvu.Arenas;

/// <summary>Sunlight that falls through a row of windows onto the ground and the table.</summary>
/// <param name="WindowHeight">The lower and the upper edge, measured from the ground.</param>
/// <param name="RayDirection">Must point down and towards the viewer.</param>
sealed record WindowLight(float WallZ, float WindowSpacing, (float From, float To) WallSpan,
    (float Low, float High) WindowHeight,
    Vector3 RayDirection, string Color)
{
    /// <summary>The surface of the table has height 0.</summary>
    const float GroundHeight = -1.6f;

    public void Paint(SKCanvas canvas, float surfaceHeight, Func<float, float, SKPoint> toTexture, float strength)
    {
        var longestRayLength = (WindowHeight.High + GroundHeight - surfaceHeight) / -RayDirection.Y;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = SKShader.CreateLinearGradient(
                toTexture(0, WallZ + RayDirection.Z * longestRayLength * 0.4f),
                toTexture(0, WallZ + RayDirection.Z * longestRayLength),
                [ArenaLayout.Hex(Color).WithOpacity(strength),
                    ArenaLayout.Hex(Color).WithOpacity(surfaceHeight < 0 ? strength * 0.8f : 0)],
                SKShaderTileMode.Clamp),
        };
        SKPoint ProjectToTexture(float x, float heightAboveGround)
        {
            var windowPoint = new Vector3(x, heightAboveGround + GroundHeight, WallZ);
            var litPoint = windowPoint + RayDirection * ((windowPoint.Y - surfaceHeight) / -RayDirection.Y);
            return toTexture(litPoint.X, litPoint.Z);
        }
        var lowestRayHeight = MathF.Max(WindowHeight.Low, surfaceHeight + 1.65f);
        for (var windowLeft = WallSpan.From; windowLeft < WallSpan.To; windowLeft += WindowSpacing)
            for (var column = 0; column < 4; column++)
                for (var row = 0; row < 3; row++)
                {
                    var (left, right) =
                        (windowLeft + 0.2f + column * (WindowSpacing - 0.3f) / 4,
                            windowLeft + 0.1f + (column + 1) * (WindowSpacing - 0.3f) / 4);
                    var (bottom, top) =
                        (lowestRayHeight + row * (WindowHeight.High - lowestRayHeight) / 3,
                            lowestRayHeight + (row + 1) * (WindowHeight.High - lowestRayHeight) / 3 - 0.06f);
                    using var litArea = ArenaLayout.Polygon([
                        ProjectToTexture(left, bottom), ProjectToTexture(right, bottom),
                        ProjectToTexture(right, top), ProjectToTexture(left, top)]);
                    canvas.DrawPath(litArea, paint);
                }
    }
}
