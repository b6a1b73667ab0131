/*
 * Draws five coins and then a wooden bowl in front of them, with an icon on the bowl.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>A bowl of coins.</summary>
sealed record MoneyWare : Ware
{
    protected override SKSize Size => new(250, 230);

    protected override void Draw(SKCanvas canvas)
    {
        // The lowest coins reach y = -126 + 40 = -86, below the rim at -110, so the bowl must come
        // later to make them look as if they lie inside.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)
            [(-34, -168), (38, -164), (-70, -128), (70, -126), (0, -136)])
            canvas.Coin(x, y, 40);
        using var bowl = Brush.Path(static path =>
        {
            path.MoveTo(-112, -110);
            path.LineTo(112, -110);
            path.CubicTo(Craft.At(106, -40), Craft.At(70, 0), Craft.At(46, 0));
            path.LineTo(-46, 0);
            path.CubicTo(Craft.At(-70, 0), Craft.At(-106, -40), Craft.At(-112, -110));
            path.Close();
        });
        canvas.Wood(bowl, Craft.Of("#3F97EE"), ink: 6, shadow: 14);
        canvas.Icon("paw-print", Craft.At(0, -54), 62, SKColors.White.Fade(0.85f));
    }
}
