/*
 * Draws a card pack with its hero, band and medal. The canvas override makes the outline with
 * Pouch, casts the shadow and hands both to the longer Draw, which prints everything else and can
 * also serve an outline of another height. Kind decides the colours and hero through Look, and
 * whether the hero goes behind the band or in front of it. The helpers share one coordinate
 * system, whose origin is the middle of the lower edge.
 */
using Korvu.Game.UI.Materials;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

/// <summary>A pack in crimped foil. Its hero does not quite fit in.</summary>
sealed record PackWare(CardPackType Kind) : Ware
{
    /// <summary>
    /// Fixed for the print as a whole: gradient, strips, gleam and hero clip all build on it, so
    /// only the height of a body may vary.
    /// </summary>
    internal const float Width = 206;
    const float Height = 352;

    /// <summary>
    /// The 56 units above the pouch are for the hero, which at 352 * 0.9 = 316.8 with feet at -76
    /// ends at -392.8.
    /// </summary>
    protected override SKSize Size => new(250, 408);

    (string Light, string Deep, string Hero, float Zoom) Look => Kind switch
    {
        CardPackType.Rare => ("#6FC8FF", "#2560C8", "pack-shadow", 0.9f),
        CardPackType.Foil => ("#FFE88A", "#E8921E", "pack-king", 0.9f),
        _ => ("#FF7A6A", "#D8303F", "pack-kicker", 0.8f),
    };

    protected override void Draw(SKCanvas canvas)
    {
        using var body = Pouch();
        canvas.Cast(body, 22, 0.6f);
        // The hero's height goes in as finished units, not as a factor: 352 * 0.8 = 281.6 for a
        // normal pack.
        Draw(canvas, body, Height, Height * Look.Zoom);
        if (Kind == CardPackType.Foil)
            foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[(-86, -250, 24), (92, -300, 30), (78, -120, 20), (-96, -90, 16)])
                Sparkle(canvas, x, y, radius);
    }

    /// <summary>All that is printed on a pouch, whatever its height.</summary>
    internal void Draw(SKCanvas canvas, SKPath body, float height, float hero)
    {
        var (light, deep) = (Craft.Of(Look.Light), Craft.Of(Look.Deep));
        // The outline goes under the foil, which covers its inner half.
        canvas.Stroke(body, Craft.Ink, 12);
        using (var shader = SKShader.CreateLinearGradient(Craft.At(-Width / 2, -height), Craft.At(Width / 2, 0),
            [light, deep, light.Mix(deep, 0.3f), deep.Shade(0.15f), light.Mix(deep, 0.5f)], [0, 0.32f, 0.5f, 0.8f, 1], SKShaderTileMode.Clamp))
        using (var foil = new SKPaint { IsAntialias = true, Shader = shader })
            canvas.DrawPath(body, foil);
        using (new SKAutoCanvasRestore(canvas))
        {
            // Rays and glow spread wider than the pack and need the clip. The block ends it so
            // that the hero can pass over the edge.
            canvas.ClipPath(body, antialias: true);
            canvas.Rays(0, -height * 0.52f, 330, light.Light(0.6f), 14, 0.45f);
            canvas.Glow(0, -height * 0.54f, Width * 0.66f, light.Light(0.8f), 0.9f);
            Crimp(canvas, -height - 10, light, deep);
        }
        // Who stands, stands behind the band; a kick comes out of the picture.
        var leaps = Kind == CardPackType.Normal;
        // A standing hero is cut at -90. That line lies below the band's upper edge, about -110 to
        // -106 within the pack, so the band drawn next hides the cut.
        if (!leaps)
            DrawHero(canvas, hero, -76, -90);
        using (new SKAutoCanvasRestore(canvas))
        {
            // The clip has to be set anew because the previous block dropped it. The band's path
            // is twice as wide as the pack and ends 20 units below it.
            canvas.ClipPath(body, antialias: true);
            using (var band = Brush.Path(static path =>
            {
                path.MoveTo(-Width, -96);
                path.QuadTo(Craft.At(0, -124), Craft.At(Width, -96));
                path.LineTo(Width, 20);
                path.LineTo(-Width, 20);
                path.Close();
            }))
            {
                canvas.Stroke(band, Craft.Ink, 9);
                canvas.Fill(band, deep.Mix(light, 0.15f), deep.Shade(0.35f));
                canvas.Edges(band, 5, light.Light(0.6f).Fade(0.8f), Craft.Ink.Fade(0.2f));
            }
            Crimp(canvas, -26, light, deep);
            using var gleam = Craft.Polygon(Craft.At(-Width * 0.5f, -height * 0.62f), Craft.At(-Width * 0.08f, -height - 10),
                Craft.At(Width * 0.08f, -height - 10), Craft.At(-Width * 0.5f, -height * 0.42f));
            canvas.Fill(gleam, SKColors.White.Fade(0.26f));
        }
        // Sits at -92 to -28, between the band's upper edge and the lower strip at -26.
        using (var medal = Craft.Circle(0, -60, 32))
        {
            canvas.Stroke(medal, Craft.Ink, 10);
            canvas.Fill(medal, Craft.Of("#FFF0A8"), Craft.Of("#F0992A"));
            canvas.Edges(medal, 4, SKColors.White.Fade(0.8f), Craft.Of("#9C5A22").Fade(0.6f));
            canvas.Icon("paw-print", Craft.At(0, -60), 44, Craft.Of("#8A3A1E"));
        }
        // Comes after the medal to stay in front of all the print. With the feet at -94 and the
        // clip at 0, nothing is cut off the legs.
        if (leaps)
            DrawHero(canvas, hero, -94, 0);
    }

    void DrawHero(SKCanvas canvas, float height, float feet, float hiddenBelow)
    {
        var picture = Cutout.Of(Look.Hero);
        using var restored = new SKAutoCanvasRestore(canvas);
        // The top edge is always -352 - 120 = -472, whatever height the body has, so a hero with
        // feet at -76 can be 396 units tall before it is cut.
        canvas.ClipRect(new SKRect(-Width / 2 - 30, -Height - 120, Width / 2 + 30, hiddenBelow));
        new Cutout(picture) { Ink = 4, Shadow = 10 }.Paint(canvas, SKRect.Create(-height, feet - height, height * 2, height));
    }

    /// <summary>
    /// Goes round clockwise: teeth along the top, right side, teeth back along the bottom, left
    /// side. The last curve ends at the starting point, so Close adds no extra edge.
    /// </summary>
    static SKPath Pouch() => Brush.Path(static path =>
    {
        const int teeth = 13;
        const float step = Width / teeth;
        path.MoveTo(-Width / 2, -Height);
        for (var i = 0; i < teeth; i++)
        {
            // The tip is half a step along and 8 units up, and the next point returns to the edge.
            // After 13 steps x is Width / 2.
            path.LineTo(-Width / 2 + (i + 0.5f) * step, -Height - 8);
            path.LineTo(-Width / 2 + (i + 1) * step, -Height);
        }
        path.QuadTo(Craft.At(Width / 2 - 5, -Height / 2), Craft.At(Width / 2, 0));
        for (var i = teeth; i > 0; i--)
        {
            path.LineTo(-Width / 2 + (i - 0.5f) * step, -8);
            path.LineTo(-Width / 2 + (i - 1) * step, 0);
        }
        path.QuadTo(Craft.At(-Width / 2 + 5, -Height / 2), Craft.At(-Width / 2, -Height));
        path.Close();
    });

    /// <summary>
    /// Draws a strip 36 units high downwards from y. It is 10 units wider than the pack on each
    /// side, so callers set the clip first.
    /// </summary>
    static void Crimp(SKCanvas canvas, float y, SKColor light, SKColor deep)
    {
        using var strip = Craft.Round(Craft.Box(-Width / 2 - 10, y, Width + 20, 36), 0);
        canvas.Fill(strip, light.Light(0.35f).Fade(0.85f), light.Mix(deep, 0.4f).Fade(0.95f));
        using var fold = new SKPaint { IsAntialias = true, StrokeWidth = 2.4f, Color = deep.Shade(0.3f).Fade(0.5f) };
        // Steps of 7.5 give 28 lines, the last at x = 99.5.
        for (var x = -Width / 2; x < Width / 2; x += 7.5f)
            canvas.DrawLine(x, y, x, y + 36, fold);
    }
}
