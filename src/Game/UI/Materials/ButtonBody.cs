using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The part of a button that does not move when its <see cref="ButtonFace"/> is pressed.</summary>
sealed record ButtonBody(Tone Tone, float CornerRadius, float PressDepth) : Artwork
{
    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 7, shadowSize: 12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        area.Top += PressDepth;
        using var body = Skia.RoundRect(area, CornerRadius);
        canvas.DrawShadow(body, size: 12, strength: 0.5f);
        canvas.Stroke(body, Skia.Ink, 13);
        canvas.Fill(body, Tone.Dark.ToSkia());
    }
}
