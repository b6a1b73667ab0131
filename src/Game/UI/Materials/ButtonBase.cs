using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The base of a button, into which the top sinks when it is pressed.</summary>
sealed record ButtonBase(Tone Tone, float Radius, float Depth) : Artwork
{
    public override Vector4 Overhang => Overhangs.ForShadow(7, 12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // When the button is pressed, its top covers the base completely.
        area.Top += Depth;
        using var body = Skia.RoundRect(area, Radius);
        canvas.DrawShadow(body, 12, 0.5f);
        canvas.Stroke(body, Skia.Ink, 13);
        canvas.Fill(body, Tone.Dark.ToSkia());
    }
}
