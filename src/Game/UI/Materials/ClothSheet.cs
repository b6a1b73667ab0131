using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A piece of cloth with a seam, for example for tabs and curtains.</summary>
sealed record ClothSheet(Color Color) : Artwork
{
    public float CornerRadius { get; init; } = 8;

    public int Folds { get; init; } = 3;

    public bool HasSeam { get; init; } = true;

    public float ShadowSize { get; init; } = 14;

    /// <summary>How far the middle of the lower edge hangs down in a point, as on a pennant.</summary>
    public float PointLength { get; init; }

    public override Vector4 Overhang => Overhangs.ForShadow(7, ShadowSize);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var cloth = CreateShape(area);
        canvas.DrawCloth(cloth, Color.ToSkia(), Folds, 6, ShadowSize);
        if (!HasSeam)
            return;
        using var seam = CreateShape(SKRect.Inflate(area, -11, -11));
        canvas.DrawSeam(seam, Color.ToSkia());
    }

    SKPath CreateShape(SKRect area) =>
        PointLength == 0 ? Skia.RoundRect(area, CornerRadius)
        : Skia.Polygon(new(area.Left, area.Top), new(area.Right, area.Top),
            new(area.Right, area.Bottom - PointLength), new(area.MidX, area.Bottom),
            new(area.Left, area.Bottom - PointLength));
}
