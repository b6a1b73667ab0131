using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The body of a button, below its <see cref="ButtonFace"/>. A pressed face covers it completely.</summary>
sealed record ButtonBody(Tone Tone, float CornerRadius, float Depth) : Artwork
{
    public override Vector4 Overhang => Overhangs.ForShadow(7, 12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        area.Top += Depth;
        using var body = Skia.RoundRect(area, CornerRadius);
        canvas.DrawShadow(body, 12, 0.5f);
        canvas.Stroke(body, Skia.Ink, 13);
        canvas.Fill(body, Tone.Dark.ToSkia());
    }
}
