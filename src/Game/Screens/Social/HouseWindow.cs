/*
 * Paints a wooden window with two curtains, in warm colours if it is lit and in night blue if not.
 * The layers go from back to front: frame, pane, glow, curtains and inner shadow.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Social;

sealed record HouseWindow(bool IsLit) : Artwork
{
    public override Vector4 Overhang => new(12, 20, 14, 12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using (var frame = Skia.RoundRect(area, 10))
            canvas.DrawWood(frame, Skia.Hex("#C98A52"), outlineWidth: 5, shadowSize: 8);
        // SKRect is a struct, so this shrinks the local copy and not the caller's area.
        area.Inflate(-11, -11);
        using var pane = Skia.RoundRect(area, 6);
        // The gradient then covers the inner half of this line, which leaves 4 of its 8 units
        // visible.
        canvas.Stroke(pane, Skia.Ink, width: 8);
        canvas.FillWithGradient(pane, Skia.Hex(IsLit ? "#FFF8D0" : "#86A4EC"), Skia.Hex(IsLit ? "#F09A4A" : "#34499A"));
        canvas.Save();
        // Keeps the glow and the curtains within the rounded pane until Restore.
        canvas.ClipPath(pane, antialias: true);
        if (IsLit)
            canvas.DrawGlow(area.MidX, area.MidY, area.Width * 0.4f, SKColors.White, strength: 0.6f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Subtracting side * width moves towards the middle from either edge, so one path
            // serves both curtains.
            var edgeX = side < 0 ? area.Left : area.Right;
            using var curtain = Skia.Path(builder =>
            {
                builder.MoveTo(edgeX, area.Top);
                builder.LineTo(edgeX - side * area.Width * 0.24f, area.Top);
                builder.QuadTo(new(edgeX - side * area.Width * 0.2f, area.MidY),
                    new(edgeX, area.Top + area.Height * 0.8f));
                builder.Close();
            });
            canvas.DrawCloth(curtain, Skia.Hex(IsLit ? "#3F7FD0" : "#2C3F86"), foldCount: 2, outlineWidth: 4);
        }
        canvas.Restore();
        canvas.DrawInnerShadow(pane, width: 12, strength: 0.35f);
    }
}
