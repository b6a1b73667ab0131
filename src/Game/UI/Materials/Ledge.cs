using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The front edge of a stage or a table.</summary>
sealed record Ledge : Artwork
{
    public override Vector4 Overhang => new(14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var front = Craft.Round(area, 0);
        canvas.Planks(front, Dyes.Beam.ToSkia(), 90, upright: false, ink: 0);
        using var lip = Craft.Round(new SKRect(area.Left, area.Top - 4, area.Right, area.Top + 18), 0);
        canvas.Stroke(lip, Craft.Ink, 12);
        canvas.Fill(lip, Craft.Of("#FFE0A0"), Craft.Of("#D88A50"));
    }
}
