namespace Korvu.Engine.Canvases;

/// <summary>Adjusts the size of a rectangle to its text or picture.</summary>
public sealed class ContentFitter : LayoutComponent
{
    Graphic? graphic;

    public bool FitsWidth { get; set; }

    /// <summary>
    /// The maximum width for <see cref="FitsWidth"/>, including the margin. Longer texts continue on a new line.
    /// </summary>
    public float MaxWidth { get; set; } = float.PositiveInfinity;

    public bool FitsHeight { get; set; } = true;

    /// <summary>Added to the width and the height of the text or picture.</summary>
    public Vector2 Margin { get; set; }

    Vector2 FittingSize
    {
        get
        {
            graphic ??= Object.Get<Graphic>();
            var size = RectTransform.Size;
            var maxContentWidth = (FitsWidth ? MaxWidth : size.X) - Margin.X;
            var preferredSize = (graphic?.GetPreferredSize(maxContentWidth) ?? Vector2.Zero) + Margin;
            return new Vector2(FitsWidth ? preferredSize.X : size.X, FitsHeight ? preferredSize.Y : size.Y);
        }
    }

    protected override void Arrange()
    {
        if (FittingSize is var fittingSize && fittingSize != RectTransform.Size)
            RectTransform.Resize(fittingSize);
    }

    protected override int DependencyHash() => FittingSize.GetHashCode();
}
