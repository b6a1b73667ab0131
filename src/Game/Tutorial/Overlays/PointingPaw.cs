/*
 * Paints a paw from an arm, a palm and three toes in units of Size, with the origin at the bottom
 * centre of the area and negative y going up.
 */
using SkiaSharp;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>An arm with a paw that points down.</summary>
sealed record PointingPaw : Artwork
{
    public static readonly Vector2 Size = new(150, 250);

    /// <summary>
    /// The outer toes end 10 units below the bottom edge and half of the 14-unit outline adds 7,
    /// which stays within 24.
    /// </summary>
    public override Vector4 Overhang => new(24);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (furColor, shadedFurColor) = (Skia.Hex("#FFF6E2"), Skia.Hex("#E8CFA8"));
        using var canvasState = new SKAutoCanvasRestore(canvas);
        canvas.Translate(area.MidX, area.Bottom);
        canvas.Scale(area.Width / Size.X);
        using var arm = Skia.RoundRect(Skia.Rect(-34, -250, 68, 180), radius: 34);
        using var palm = Skia.RoundRect(Skia.Rect(-62, -124, 124, 104), radius: 52);
        SKPath[] toes = [CreateToe(-40, -24), CreateToe(0, -34), CreateToe(40, -24)];
        SKPath[] parts = [arm, palm, .. toes];
        foreach (var part in parts)
            canvas.DrawShadow(part, size: 10, strength: 0.3f);
        // The outlines are finished before the fills start, so the fills hide them where parts
        // overlap and the paw gets a single contour.
        foreach (var part in parts)
            canvas.Stroke(part, Skia.Ink, width: 14);
        foreach (var part in parts)
            canvas.FillWithGradient(part, furColor, shadedFurColor);
        // The toes are outlined again, because the fills have covered the lines between them and
        // the palm.
        foreach (var toe in toes)
        {
            canvas.Stroke(toe, Skia.Ink.WithOpacity(0.75f), width: 5);
            canvas.FillWithGradient(toe, furColor.Lighten(0.5f), furColor);
            toe.Dispose();
        }
        using var palmHighlight = Skia.RoundRect(Skia.Rect(-52, -114, 104, 66), radius: 33);
        canvas.FillWithGradient(palmHighlight, furColor.Lighten(0.4f), furColor);

        static SKPath CreateToe(float x, float y) =>
            Skia.Path(path => path.AddOval(Skia.Rect(x - 24, y - 22, 48, 56)));
    }
}
