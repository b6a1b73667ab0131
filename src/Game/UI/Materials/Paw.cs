/*
 * Paints a paw with three toes from overlapping shapes, whose order hides the seams between them.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The paw of a Korvu that leans on the upper edge of a frame.</summary>
sealed record Paw(Color Fur) : Artwork
{
    public override Vector4 Overhang => new(14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var fur = Fur.ToSkia();
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(area.MidX, area.MidY);
        // The shapes are laid out around the origin in a width of 88: the outer toes reach 23 + 16
        // = 39 to each side, and half their ink stroke adds 5.
        canvas.Scale(area.Width / 88);
        using var backOfPaw = Skia.RoundRect(Skia.Rect(-38, -26, 76, 52), 26);
        SKPath[] toes = [CreateToe(-23), CreateToe(0), CreateToe(23)];
        foreach (var toe in toes)
        {
            canvas.DrawShadow(toe, size: 8);
            canvas.Stroke(toe, Skia.Ink, 10);
        }
        canvas.Stroke(backOfPaw, Skia.Ink, 10);
        canvas.FillWithGradient(backOfPaw, fur.Lighten(0.35f), fur);
        // The toes are filled only now, so that they lie over the back of the paw, with a thinner
        // line between them.
        foreach (var toe in toes)
        {
            canvas.Stroke(toe, Skia.Ink.WithOpacity(0.8f), 4);
            canvas.FillWithGradient(toe, fur.Lighten(0.3f), fur.Darken(0.12f));
            canvas.DrawBevel(toe, width: 4, SKColors.White.WithOpacity(0.6f), fur.Darken(0.4f).WithOpacity(0.5f));
            toe.Dispose();
        }
        // Covers the upper ends of the toes, so that they seem to grow out of the paw.
        using var knuckles = Skia.Path(static path => path.AddOval(Skia.Rect(-34, -23, 68, 32)));
        canvas.FillWithGradient(knuckles, fur.Lighten(0.35f), fur.Lighten(0.2f));

        static SKPath CreateToe(float x) => Skia.Path(path => path.AddOval(Skia.Rect(x - 16, -2, 32, 36)));
    }
}
