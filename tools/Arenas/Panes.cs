namespace Korvu.Arenas;

/// <summary>
/// The low sun through a wall of windows, thrown on floor and cloth. It is painted into both, so that whatever stands
/// there covers it.
/// The wall stands at a depth and has a window every so many units; heights count from the ground; the ray runs down
/// and towards us.
/// </summary>
sealed record Panes(float Wall, float Every, (float From, float To) Across, (float Low, float High) Height,
    Vector3 Ray, string Color)
{
    public void Throw(SKCanvas canvas, float ground, Func<float, float, SKPoint> place, float strength)
    {
        // It multiplies what it falls on, so that the grain stays; towards us it fades.
        var end = (Height.High - 1.6f - ground) / -Ray.Y;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = SKShader.CreateLinearGradient(
                place(0, Wall + Ray.Z * end * 0.4f),
                place(0, Wall + Ray.Z * end),
                [Sight.P(Color).Fade(strength), Sight.P(Color).Fade(ground < 0 ? strength * 0.8f : 0)],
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
