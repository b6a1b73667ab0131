using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A thick piece of lacquered wood, for example for signs and shelves.</summary>
sealed record WoodBoard(Color Color) : Artwork
{
    public float CornerRadius { get; init; } = 22;

    /// <summary>The height of the front edge, which makes the board look thick.</summary>
    public float Thickness { get; init; } = 10;

    public float ShadowSize { get; init; } = 20;

    /// <summary>Whether there is a brass rivet in each corner.</summary>
    public bool HasRivets { get; init; }

    public override Vector4 Overhang => Overhangs.ForShadow(8, ShadowSize, Thickness);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.DrawThickWood(area, CornerRadius, Color.ToSkia(), Thickness, ShadowSize);
        if (!HasRivets)
            return;
        const float inset = 20;
        foreach (var x in (ReadOnlySpan<float>)[area.Left + inset, area.Right - inset])
            foreach (var y in (ReadOnlySpan<float>)[area.Top + inset, area.Bottom - inset])
                canvas.DrawRivet(x, y, 7);
    }
}
