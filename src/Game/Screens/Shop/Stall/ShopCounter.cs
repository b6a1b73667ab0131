/*
 * Paints the counter from back to front: the cloth with its paw prints, a row of flags, then the
 * wooden top and its front edge. The wood comes last because it hides the straight upper ends of
 * the flags.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>The wooden counter of the shop's stall, with cloth in front.</summary>
sealed record ShopCounter : Artwork
{
    const float TopHeight = 40;

    public override Vector4 Overhang => new(12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using (var front =
            Skia.RoundRect(new(area.Left - 20, area.Top + TopHeight, area.Right + 20, area.Bottom + 20), 0))
            canvas.DrawCloth(front, Skia.Hex("#B02A58"), 16);
        // Even columns sit higher and tilt the other way than odd ones. A width of 300 gives
        // prints at 60, 184 and 308 from the left.
        for (var i = 0; i * 124 < area.Width; i++)
            canvas.DrawIcon("paw-print", Skia.Point(area.Left + 60 + i * 124, area.Top + (i % 2 == 0 ? 144 : 224)), 54,
                Skia.Hex("#FFB0B8").WithOpacity(0.16f), i % 2 == 0 ? 14 : -14);
        // The last flag may pass the right edge: a width of 310 gives 6 flags, which take 360.
        for (var i = 0; i * 60 < area.Width; i++)
        {
            var x = area.Left + i * 60;
            using var flag = Skia.Path(path =>
            {
                path.MoveTo(x, area.Top + TopHeight);
                path.LineTo(x + 60, area.Top + TopHeight);
                path.LineTo(x + 60, area.Top + TopHeight + 16);
                // The half ellipse ends 80 below the top of the area. The wooden edge covers down
                // to 62, so only the round ends stay visible.
                path.ArcTo(Skia.Rect(x, area.Top + TopHeight - 6, 60, 46), 0, 180, false);
                path.Close();
            });
            canvas.DrawShadow(flag, 5, 0.35f);
            canvas.Stroke(flag, Skia.Ink, 5);
            canvas.FillWithGradient(flag, i % 2 == 0 ? Skia.Hex("#FFD08A") : Skia.Hex("#FFF0DA"),
                i % 2 == 0 ? Skia.Hex("#F5A040") : Skia.Hex("#F2CFA8"));
        }
        using (var top = Skia.RoundRect(new(area.Left - 20, area.Top, area.Right + 20, area.Top + 42), 0))
            canvas.DrawWood(top, Skia.Hex("#E88A62"));
        using (var edge = Skia.RoundRect(new(area.Left - 20, area.Top + 36, area.Right + 20, area.Top + 62), 6))
            canvas.DrawWood(edge, Skia.Hex("#C2543E"), outlineWidth: 5, shadowSize: 10);
    }
}
