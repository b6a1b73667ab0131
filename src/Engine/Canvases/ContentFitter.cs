/*
 * Resizes its rectangle to the preferred size of the graphic on the same object, plus ExtraSize.
 * FittingSize feeds both the hash and Arrange, so a text or picture with a new size triggers a new
 * layout.
 */
namespace Korvu.Engine.Canvases;

/// <summary>Adjusts the size of a rectangle to its text or picture.</summary>
public sealed class ContentFitter : LayoutComponent
{
    Graphic? graphic;

    public bool FitsWidth { get; set; }

    public float MaxWidth { get; set; } = float.PositiveInfinity;

    public bool FitsHeight { get; set; } = true;

    public Vector2 ExtraSize { get; set; }

    Vector2 FittingSize
    {
        get
        {
            graphic ??= Object.Get<Graphic>();
            var currentSize = RectTransform.Size;
            // ExtraSize is taken off here and added back below: with FitsWidth, MaxWidth 300 and
            // 20 extra, the graphic gets 280.
            var maxContentWidth = (FitsWidth ? MaxWidth : currentSize.X) - ExtraSize.X;
            var preferredSize = (graphic?.GetPreferredSize(maxContentWidth) ?? Vector2.Zero) + ExtraSize;
            return new Vector2(
                FitsWidth ? preferredSize.X : currentSize.X, FitsHeight ? preferredSize.Y : currentSize.Y);
        }
    }

    protected override void Arrange()
    {
        if (FittingSize is var fittingSize && fittingSize != RectTransform.Size)
            RectTransform.Resize(fittingSize);
    }

    protected override int GetDependencyHash() => FittingSize.GetHashCode();
}
