using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A strip of cloth with notched ends, for a passing word.</summary>
sealed record Strip(Color Dye) : Artwork
{
    public override Vector4 Overhang => Shade.Room(7, 22);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var strip = Craft.Polygon(new(area.Left, area.Top), new(area.Right, area.Top), new(area.Right - 26, area.MidY),
            new(area.Right, area.Bottom), new(area.Left, area.Bottom), new(area.Left + 26, area.MidY));
        canvas.Cloth(strip, Dye.ToSkia(), 5, 7, 22);
    }
}
