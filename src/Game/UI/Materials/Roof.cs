using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A small curved roof, as notice boards and stalls have it. Its eaves lie along the lower edge.</summary>
sealed record Roof(Color Dye) : Artwork
{
    public override Vector4 Overhang => Shade.Room(8, 16, 4) + new Vector4(0, 0, 0, 24);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (slope, bow) = (MathF.Min(44, area.Width * 0.08f), MathF.Min(36, area.Height * 0.42f));
        using var roof = Brush.Path(path =>
        {
            path.MoveTo(area.Left, area.Bottom);
            path.QuadTo(new(area.MidX, area.Bottom - bow), new(area.Right, area.Bottom));
            path.LineTo(area.Right - slope, area.Top + bow * 0.7f);
            path.QuadTo(new(area.MidX, area.Top - bow * 0.3f), new(area.Left + slope, area.Top + bow * 0.7f));
            path.Close();
        });
        canvas.Wood(roof, Dye.ToSkia(), ink: 8, shadow: 16);
    }
}
