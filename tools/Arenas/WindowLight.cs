namespace Korvu.Arenas;

/// <summary>
/// Sunlight that falls through a row of windows onto the ground and the table. It is painted into their textures, so
/// that props cover it.
/// </summary>
/// <param name="WindowHeight">Measured from the ground.</param>
/// <param name="RayDirection">Must point down and towards the viewer.</param>
sealed record WindowLight(float WallZ, float WindowSpacing, (float From, float To) WallSpan,
    (float Low, float High) WindowHeight,
    Vector3 RayDirection, string Color)
{
    /// <summary>The surface of the table has height 0.</summary>
    const float GroundHeight = -1.6f;

    public void Paint(SKCanvas canvas, float surfaceHeight, Func<float, float, SKPoint> toTexture, float strength)
    {
        var rayLength = (WindowHeight.High + GroundHeight - surfaceHeight) / -RayDirection.Y;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            // The light fades towards the viewer.
            Shader = SKShader.CreateLinearGradient(
                toTexture(0, WallZ + RayDirection.Z * rayLength * 0.4f),
                toTexture(0, WallZ + RayDirection.Z * rayLength),
                [ArenaLayout.Hex(Color).WithOpacity(strength),
                    ArenaLayout.Hex(Color).WithOpacity(surfaceHeight < 0 ? strength * 0.8f : 0)],
                SKShaderTileMode.Clamp),
        };
        SKPoint FollowRay(float x, float y)
        {
            var windowPoint = new Vector3(x, y + GroundHeight, WallZ);
            var litPoint = windowPoint + RayDirection * ((windowPoint.Y - surfaceHeight) / -RayDirection.Y);
            return toTexture(litPoint.X, litPoint.Z);
        }
        var windowBottom = MathF.Max(WindowHeight.Low, surfaceHeight + 1.65f);
        for (var windowLeft = WallSpan.From; windowLeft < WallSpan.To; windowLeft += WindowSpacing)
            for (var column = 0; column < 4; column++)
                for (var row = 0; row < 3; row++)
                {
                    var (left, right) =
                        (windowLeft + 0.2f + column * (WindowSpacing - 0.3f) / 4,
                            windowLeft + 0.1f + (column + 1) * (WindowSpacing - 0.3f) / 4);
                    var (bottom, top) =
                        (windowBottom + row * (WindowHeight.High - windowBottom) / 3,
                            windowBottom + (row + 1) * (WindowHeight.High - windowBottom) / 3 - 0.06f);
                    using var pane = ArenaLayout.Polygon([FollowRay(left, bottom), FollowRay(right, bottom),
                        FollowRay(right, top), FollowRay(left, top)]);
                    canvas.DrawPath(pane, paint);
                }
    }
}
