using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A glowing paper lantern on a cord.</summary>
sealed record PaperLantern(Color Color, string Icon = "") : Artwork
{
    public override Vector4 Overhang => new(80, 90, 80, 80);

    public override void Paint(SKCanvas canvas, SKRect area) =>
        canvas.DrawLantern(area.MidX, area.MidY, MathF.Min(area.Width, area.Height / 1.12f), Color.ToSkia(), Icon);
}
