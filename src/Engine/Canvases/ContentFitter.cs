namespace Korvu.Engine.Canvases;

/// <summary>Gives a rectangle the size that its text or picture wants.</summary>
public sealed class ContentFitter : LayoutComponent
{
    Graphic? graphic;

    public bool FitsWidth { get; set; }

    /// <summary>Where a text that decides its own width begins a new line.</summary>
    public float MaxWidth { get; set; } = float.PositiveInfinity;

    public bool FitsHeight { get; set; } = true;

    /// <summary>Added to what the graphic wants.</summary>
    public Vector2 Margin { get; set; }

    Vector2 Wanted
    {
        get
        {
            graphic ??= Object.Get<Graphic>();
            var size = RectTransform.Size;
            var wanted = (graphic?.SizeFor((FitsWidth ? MaxWidth : size.X) - Margin.X) ?? Vector2.Zero) + Margin;
            return new Vector2(FitsWidth ? wanted.X : size.X, FitsHeight ? wanted.Y : size.Y);
        }
    }

    protected override void Arrange()
    {
        if (Wanted is var wanted && wanted != RectTransform.Size)
            RectTransform.Resize(wanted);
    }

    protected override int Dependencies() => Wanted.GetHashCode();
}
