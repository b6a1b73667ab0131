namespace Korvu.Arenas;

/// <summary>
/// Light of the low sun that falls through a wall of windows. It is painted into the floor and the cloth, so that props
/// cover it. The wall stands at a depth, with a window every so many units. Heights count from the ground. The rays go
/// down and towards the viewer.
/// </summary>
sealed record Panes(float Wall, float Every, (float From, float To) Across, (float Low, float High) Height,
    Vector3 Ray, string Color)
{
    public void Throw(SKCanvas canvas, float ground, Func<float, float, SKPoint> place, float strength)
    {
        // It brightens what is there, so that the texture stays. Towards the viewer it fades.
        var end = (Height.High - 1.6f - ground) / -Ray.Y;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = SKShader.CreateLinearGradient(
                place(0, Wall + Ray.Z * end * 0.4f),
                place(0, Wall + Ray.Z * end),
                [Sight.P(Color).WithOpacity(strength), Sight.P(Color).WithOpacity(ground < 0 ? strength * 0.8f : 0)],
                SKShaderTileMode.Clamp),
        };
        SKPoint At(float x, float y)
        {
            var from = new Vector3(x, y - 1.6f, Wall);
            var p = from + Ray * ((from.Y - ground) / -Ray.Y);
            return place(p.X, p.Z);
        }
        var low = MathF.Max(Height.Low, ground + 1.65f);
        for (var left = Across.From; left < Across.To; left += Every)
            for (var column = 0; column < 4; column++)
                for (var row = 0; row < 3; row++)
                {
                    var (a, b) =
                        (left + 0.2f + column * (Every - 0.3f) / 4, left + 0.1f + (column + 1) * (Every - 0.3f) / 4);
                    var (c, d) =
                        (low + row * (Height.High - low) / 3, low + (row + 1) * (Height.High - low) / 3 - 0.06f);
                    using var pane = Sight.Polygon([At(a, c), At(b, c), At(b, d), At(a, d)]);
                    canvas.DrawPath(pane, paint);
                }
    }
}
