/*
 * Paints a decoration in two steps on one canvas: first the upright postmark at the left, then the
 * tilted stamp at the right. The order matters, because the rotation and later the clip apply to
 * everything drawn after them.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Account;

/// <summary>A postage stamp with a portrait, and a postmark beside it.</summary>
sealed record Stamp : Artwork
{
    const float StampWidth = 92, ToothDistance = 11.5f;

    /// <summary>
    /// The tilt, the teeth and the outline all reach past the area, so extra room is asked for
    /// around it.
    /// </summary>
    public override Vector4 Overhang => new(12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var postmarkCenter = new SKPoint(area.Left + 44, area.MidY + 6);
        var postmarkColor = Skia.Hex("#8A7488").WithOpacity(0.6f);
        foreach (var radius in (ReadOnlySpan<float>)[40, 30])
        {
            using var ring = Skia.Circle(postmarkCenter.X, postmarkCenter.Y, radius);
            canvas.Stroke(ring, postmarkColor, 4);
        }
        canvas.DrawIcon("paw-print", postmarkCenter, 36, postmarkColor);

        canvas.RotateDegrees(5, area.Right - StampWidth / 2, area.MidY);
        var stampArea = area with { Left = area.Right - StampWidth };
        using var stampShape = Skia.Path(path =>
        {
            path.AddRect(stampArea);
            // Circles sit half a step in from the corner: a width of 92 gives eight, at 5.75 to
            // 86.25. Their radius of 4.83 is below half the step, so neighbours do not touch.
            for (var x = stampArea.Left + ToothDistance / 2; x < stampArea.Right; x += ToothDistance)
                foreach (var y in (ReadOnlySpan<float>)[stampArea.Top, stampArea.Bottom])
                    path.AddCircle(x, y, ToothDistance * 0.42f);
            for (var y = stampArea.Top + ToothDistance / 2; y < stampArea.Bottom; y += ToothDistance)
                foreach (var x in (ReadOnlySpan<float>)[stampArea.Left, stampArea.Right])
                    path.AddCircle(x, y, ToothDistance * 0.42f);
        });
        canvas.DrawShadow(stampShape, 5);
        // The fill comes after the stroke and covers its inner half, which leaves about 3 of the 6
        // units visible outside the shape.
        canvas.Stroke(stampShape, Skia.Ink, 6);
        canvas.Fill(stampShape, SKColors.White);
        using var pictureFrame = Skia.RoundRect(SKRect.Inflate(stampArea, -8, -8), 3);
        canvas.FillWithGradient(pictureFrame, Skia.Hex("#FFE27A"), Skia.Hex("#F7A23A"));
        canvas.ClipPath(pictureFrame, antialias: true);
        canvas.DrawRays(stampArea.MidX, stampArea.MidY, StampWidth, Skia.Hex("#FFF6C8"), rayCount: 12, strength: 0.5f);
        // The portrait reaches 14 below the stamp on purpose of the clip, which cuts it off at the
        // picture frame.
        new Cutout(Cutout.LoadPicture("friend-caramel-Joy")) { OutlineWidth = 2, ShadowSize = 0 }
            .Paint(canvas, new(stampArea.Left + 6, stampArea.Top + 16, stampArea.Right - 6, stampArea.Bottom + 14));
    }
}
