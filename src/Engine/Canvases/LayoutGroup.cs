namespace Korvu.Engine.Canvases;

/// <summary>Arranges the active children of its object. Children whose RectTransform is disabled are ignored.</summary>
public abstract class LayoutGroup : LayoutComponent
{
    readonly List<RectTransform> items = [];

    /// <summary>The space between the children and the edges: left, bottom, right and top.</summary>
    public Vector4 Padding { get; set; }

    /// <summary>The space between the children.</summary>
    public Vector2 Spacing { get; set; }

    /// <summary>The alignment of the children within the group, as fractions from the lower left corner.</summary>
    public Vector2 Alignment { get; set; } = new(0, 1);

    /// <summary>
    /// Whether the group changes its height to fit the children, or its width if the children form a single row.
    /// </summary>
    public bool FitsContent { get; set; }

    /// <summary>The size of all children together, with spacing and padding, after the last layout.</summary>
    public Vector2 ContentSize { get; protected set; }

    protected Rect ContentArea => RectTransform.Rect.Shrink(Padding.X, Padding.Y, Padding.Z, Padding.W);

    protected Vector2 PaddingSize => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    protected sealed override void Arrange()
    {
        items.Clear();
        foreach (var child in Object.Children)
            if (child.IsActiveSelf && RectTransform.Of(child) is { Enabled: true } item)
            {
                // A child that stretches with the group would make the group grow without end.
                if (item.AnchorMin != item.AnchorMax)
                    item.Place(new(0, 1), Vector2.Zero, item.Size, item.Pivot);
                items.Add(item);
            }
        Arrange(items);
    }

    protected abstract void Arrange(List<RectTransform> children);

    protected override int DependencyHash()
    {
        var sum = Object.ChildrenVersion + RectTransform.SizeVersion;
        foreach (var item in items)
            sum += item.SizeVersion;
        return sum;
    }

    /// <summary>Places the upper left corner of a child at a point in the group.</summary>
    protected void PlaceChild(RectTransform child, Vector2 upperLeft)
    {
        var position = upperLeft + new Vector2(child.Size.X * child.Pivot.X, child.Size.Y * (child.Pivot.Y - 1));
        var local = child.Object.LocalPosition;
        child.AnchoredPosition += position - new Vector2(local.X, local.Y);
    }

    protected void Resize(Vector2 size) => Resize(RectTransform, size);

    protected static void Resize(RectTransform item, Vector2 size)
    {
        if (item.Size != size)
            item.Resize(size);
    }
}
