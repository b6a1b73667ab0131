using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A strip of cloth with notched ends, for short messages.</summary>
/// <param name="IsGood">True for a tick before the text, false for a cross, null for neither.</param>
sealed record Strip(Color Dye, bool? IsGood = null) : Artwork
{
    /// <summary>The width that the tick or cross needs at the left end.</summary>
    public const float SealRoom = 124;

    public override Vector4 Overhang => Shade.Room(7, 22);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var strip = Craft.Polygon(new(area.Left, area.Top), new(area.Right, area.Top),
            new(area.Right - 26, area.MidY),
            new(area.Right, area.Bottom), new(area.Left, area.Bottom), new(area.Left + 26, area.MidY));
        canvas.Cloth(strip, Dye.ToSkia(), 5, 7, 22);
        if (IsGood is { } isGood)
            canvas.Seal(Craft.Box(area.Left + SealRoom - 74, area.MidY - 28, 56, 56), isGood, Craft.Of("#FFF8E4"),
                Craft.Of("#F4DDB0"), Dye.ToSkia());
    }
}
