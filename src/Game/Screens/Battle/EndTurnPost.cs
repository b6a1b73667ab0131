/*
 * Draws two posts, two ropes, a beam and a dark disc as the holder of the gong, with Paint as the
 * callback that AddTo passes on. Each piece covers the joints of those before it, so the calls
 * must keep their order.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>The frame that holds the gong, which ends a turn.</summary>
static class EndTurnPost
{
    public static readonly Vector2 Size = new(316, 344);

    public static Painting AddTo(SceneObject parent) => parent.AddDrawing(Paint, 40, "Post");

    static void Paint(SKCanvas canvas, SKRect area)
    {
        var lacquer = Dyes.Lacquer.ToSkia();
        // These are left edges: a post is 36 wide, so -52 leaves 16 free on the right as well.
        foreach (var x in (ReadOnlySpan<float>)[area.Left + 16, area.Right - 52])
        {
            using var post = Craft.Round(Craft.Box(x, area.Top + 20, 36, area.Height - 44), 8);
            canvas.Wood(post, lacquer, upright: true, shadow: 12);
            using var foot = Craft.Round(Craft.Box(x - 16, area.Bottom - 38, 68, 34), 12);
            canvas.Wood(foot, Dyes.Wine.ToSkia().Light(0.12f), shadow: 12);
        }
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var rope =
                Craft.Line(new(area.MidX + side * 70, area.Top + 30), new(area.MidX + side * 58, area.Top + 92));
            canvas.Rope(rope, 12);
        }
        using var beam = Craft.Round(Craft.Box(area.Left, area.Top, area.Width, 42), 14);
        canvas.Wood(beam, lacquer.Light(0.1f), shadow: 14);
        // 34 is the middle of a post, 16 + 36 / 2, and 21 is half the beam's height.
        foreach (var x in (ReadOnlySpan<float>)[area.Left + 34, area.Right - 34])
            canvas.Rivet(x, area.Top + 21, 8);
        // Comes last because it overlaps the posts: at a width of 316 it spans 28 to 288, while
        // the left post ends at 52.
        using var well = Craft.Circle(area.MidX, area.MidY + 6, 130);
        canvas.Cast(well, 16);
        canvas.Fill(well, Craft.Of("#3A1F3C"), Craft.Ink);
    }
}
