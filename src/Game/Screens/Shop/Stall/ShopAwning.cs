using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>The striped cloth above the shop.</summary>
sealed record ShopAwning : Artwork
{
    const float Scallop = 44, Breadth = 143;

    public override Vector4 Overhang => Shade.Room(7, 40);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var low = area.Bottom - Scallop;
        var count = (int)MathF.Ceiling(area.Width / Breadth);
        using (var all = Brush.Path(path =>
        {
            for (var i = 0; i < count; i++)
                path.AddRoundRect(new SKRoundRect(
                    Craft.Box(area.Left + i * Breadth, area.Top - 90, Breadth, area.Height + 90),
                    Breadth / 2, Scallop));
        }))
        {
            canvas.Cast(all, 40, 0.6f);
            canvas.Stroke(all, Craft.Ink, 14);
        }
        for (var i = 0; i < count; i++)
        {
            var box = Craft.Box(area.Left + i * Breadth, area.Top - 90, Breadth, area.Height + 90);
            using var stripe = Brush.Path(path => path.AddRoundRect(new SKRoundRect(box, Breadth / 2, Scallop)));
            canvas.Cloth(stripe, i % 2 == 0 ? Craft.Of("#F2506A") : Craft.Of("#FFF0DA"), 1, ink: 2);
        }
        using (var shader = SKShader.CreateLinearGradient(Craft.At(0, area.Top), Craft.At(0, low),
            [Craft.Of("#FFF6E0").Fade(0.42f), Craft.Of("#FFF6E0").Fade(0.08f)], SKShaderTileMode.Clamp))
        using (var sun = new SKPaint { Shader = shader })
            canvas.DrawRect(area.Left, area.Top, area.Width, low - area.Top - 20, sun);
        using var seam = Craft.Line(new(area.Left, low - 14), new(area.Right, low - 14));
        canvas.Rope(seam, 9, Craft.Of("#F2C070"), 3);
    }
}
