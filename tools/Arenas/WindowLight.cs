namespace Korvu.Arenas;

/// <summary>
/// Sunlight that falls through a row of windows onto the ground and the cloth. It is painted into their textures, so
/// that props cover it. Heights count from the ground. The rays must point down and towards the viewer.
/// </summary>
sealed record WindowLight(float WallDepth, float WindowSpacing, (float From, float To) WallSpan,
    (float Low, float High) WindowHeight,
    Vector3 RayDirection, string Color)
{
    public void Paint(SKCanvas canvas, float ground, Func<float, float, SKPoint> project, float strength)
    {
        // The light brightens the texture below it, and fades towards the viewer.
        var end = (WindowHeight.High - 1.6f - ground) / -RayDirection.Y;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = SKShader.CreateLinearGradient(
                project(0, WallDepth + RayDirection.Z * end * 0.4f),
                project(0, WallDepth + RayDirection.Z * end),
                [ArenaLayout.Hex(Color).WithOpacity(strength),
                    ArenaLayout.Hex(Color).WithOpacity(ground < 0 ? strength * 0.8f : 0)],
                SKShaderTileMode.Clamp),
        };
        SKPoint Project(float x, float y)
        {
            var from = new Vector3(x, y - 1.6f, WallDepth);
            var p = from + RayDirection * ((from.Y - ground) / -RayDirection.Y);
            return project(p.X, p.Z);
        }
        var low = MathF.Max(WindowHeight.Low, ground + 1.65f);
        for (var left = WallSpan.From; left < WallSpan.To; left += WindowSpacing)
            for (var column = 0; column < 4; column++)
                for (var row = 0; row < 3; row++)
                {
                    var (a, b) =
                        (left + 0.2f + column * (WindowSpacing - 0.3f) / 4,
                            left + 0.1f + (column + 1) * (WindowSpacing - 0.3f) / 4);
                    var (c, d) =
                        (low + row * (WindowHeight.High - low) / 3,
                            low + (row + 1) * (WindowHeight.High - low) / 3 - 0.06f);
                    using var pane = ArenaLayout.Polygon([Project(a, c), Project(b, c), Project(b, d), Project(a, d)]);
                    canvas.DrawPath(pane, paint);
                }
    }
}
