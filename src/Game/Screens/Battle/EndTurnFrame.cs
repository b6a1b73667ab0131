/*
 * Paints the gong's wooden frame from back to front, through a callback that AddTo registers.
 * Later shapes hide the raw ends of earlier ones, so the order of the drawing calls matters. Most
 * offsets are fixed lengths from the edges or the middle of the area.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>The wooden frame around the gong that ends a turn.</summary>
static class EndTurnFrame
{
    public static readonly Vector2 Size = new(316, 344);

    public static ArtworkImage AddTo(SceneObject parent) => parent.AddCustomPainting(Paint, overhang: 40, "Post");

    static void Paint(SKCanvas canvas, SKRect area)
    {
        var lacquerColor = Palette.Lacquer.ToSkia();
        foreach (var x in (ReadOnlySpan<float>)[area.Left + 16, area.Right - 52])
        {
            // The top ends behind the beam, and the bottom reaches 14 into the foot, which is
            // drawn over it.
            using var post = Skia.RoundRect(Skia.Rect(x, area.Top + 20, 36, area.Height - 44), 8);
            canvas.DrawWood(post, lacquerColor, upright: true, shadowSize: 12);
            using var foot = Skia.RoundRect(Skia.Rect(x - 16, area.Bottom - 38, 68, 34), 12);
            canvas.DrawWood(foot, Palette.Wine.ToSkia().Lighten(0.12f), shadowSize: 12);
        }
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // With the height of Size, it starts at 30, behind the 42 high beam, and ends at 92,
            // behind the disc.
            using var rope =
                Skia.Line(new(area.MidX + side * 70, area.Top + 30), new(area.MidX + side * 58, area.Top + 92));
            canvas.DrawRope(rope, width: 12);
        }
        using var beam = Skia.RoundRect(Skia.Rect(area.Left, area.Top, area.Width, 42), 14);
        canvas.DrawWood(beam, lacquerColor.Lighten(0.1f), shadowSize: 14);
        foreach (var x in (ReadOnlySpan<float>)[area.Left + 34, area.Right - 34])
            canvas.DrawRivet(x, area.Top + 21, radius: 8);
        using var darkDisc = Skia.Circle(area.MidX, area.MidY + 6, 130);
        canvas.DrawShadow(darkDisc, size: 16);
        canvas.FillWithGradient(darkDisc, Skia.Hex("#3A1F3C"), Skia.Ink);
    }
}
