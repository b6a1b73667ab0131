using SkiaSharp;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>The face of a hero on a small flag in the colour of his side. Fighters are round: nobody takes him for one of them.</summary>
/// <param name="Picture">None while there is no picture yet.</param>
sealed record HeroFlag(Color Side, SKImage? Picture) : Artwork
{
    const float Rim = 7, Corner = 13;

    public override Vector4 Overhang => new(8);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var side = Side.ToSkia();
        using var flag = Craft.Round(SKRect.Inflate(area, -1, -1), Corner);
        canvas.Cast(flag, 4);
        canvas.Fill(flag, side.Light(0.6f), side.Light(0.25f));
        canvas.Save();
        canvas.ClipPath(flag, antialias: true);
        Medallion.PaintFace(canvas, Picture, area);
        canvas.Restore();
        canvas.Stroke(flag, Craft.Ink, Rim + 5);
        canvas.Stroke(flag, side.Light(0.1f), Rim);
    }
}
