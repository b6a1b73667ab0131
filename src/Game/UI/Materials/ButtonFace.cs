/*
 * Paints the top of a button in layers: ink outline, gradient, a highlight on the upper half and a
 * bevel.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The part of a button that moves when the button is pressed.</summary>
sealed record ButtonFace(Tone Tone, float CornerRadius) : Artwork
{
    /// <summary>
    /// The outline is 13 wide and centred on the edge, so 6.5 of it lies outside the area.
    /// </summary>
    public override Vector4 Overhang => new(7);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var face = Skia.RoundRect(area, CornerRadius);
        canvas.Stroke(face, Skia.Ink, width: 13);
        canvas.FillWithGradient(face, Tone.Light.ToSkia(), Tone.Middle.ToSkia());
        using (new SKAutoCanvasRestore(canvas))
        {
            // The highlight has smaller corners than the face, so the clip keeps it inside. The
            // bevel is drawn after the restore.
            canvas.ClipPath(face, antialias: true);
            using var highlight = Skia.RoundRect(
                SKRect.Create(area.Left + 8, area.Top + 6, area.Width - 16, area.Height * 0.46f), CornerRadius * 0.8f);
            canvas.FillWithGradient(highlight, SKColors.White.WithOpacity(0.5f), SKColors.White.WithOpacity(0.02f));
        }
        canvas.DrawBevel(face, width: 4, SKColors.White.WithOpacity(0.75f), Tone.Dark.ToSkia().WithOpacity(0.5f));
    }
}
