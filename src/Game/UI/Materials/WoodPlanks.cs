using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A large surface of planks, such as a cabinet, a bench or a wall.</summary>
sealed record WoodPlanks(Color Color, bool IsUpright = false) : Artwork
{
    public float PlankWidth { get; init; } = 140;

    public float CornerRadius { get; init; } = 34;

    public float ShadowSize { get; init; } = 34;

    public override Vector4 Overhang => Overhangs.ForShadow(8, ShadowSize);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var wood = Skia.RoundRect(area, CornerRadius);
        canvas.DrawPlanks(wood, Color.ToSkia(), PlankWidth, IsUpright, shadowSize: ShadowSize);
    }
}
