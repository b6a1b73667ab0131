namespace Korvu.Engine.Canvases;

/// <summary>
/// Places the active children of its object one after the other. A child whose rectangle is disabled stays where it is.
/// </summary>
public abstract class LayoutGroup : LayoutComponent
{
    readonly List<RectTransform> items = [];

    /// <summary>Kept free at the left, bottom, right and top.</summary>
    public Vector4 Padding { get; set; }

    /// <summary>Kept free between the children.</summary>
    public Vector2 Spacing { get; set; }

    /// <summary>
    /// Where the children stand in the room that they leave, as fractions from the lower left corner.
    /// </summary>
    public Vector2 Alignment { get; set; } = new(0, 1);

    /// <summary>Whether the group's own rectangle takes the height, or in a row the width, of what it holds.</summary>
    public bool FitsContent { get; set; }

    /// <summary>The size of what it holds, with padding, as of the last work.</summary>
    public Vector2 ContentSize { get; protected set; }

    protected Rect Room => RectTransform.Rect.Shrink(Padding.X, Padding.Y, Padding.Z, Padding.W);

    protected Vector2 PaddingSize => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    protected sealed override void Arrange()
    {
        items.Clear();
        foreach (var child in Object.Children)
            if (child.IsActiveSelf && RectTransform.Of(child) is { Enabled: true } item)
            {
                // A child that grew with the group would make the group grow with it.
                if (item.AnchorMin != item.AnchorMax)
                    item.At(new(0, 1), Vector2.Zero, item.Size, item.Pivot);
                items.Add(item);
            }
        Arrange(items);
    }

    protected abstract void Arrange(List<RectTransform> children);

    protected override int Dependencies()
    {
        var sum = Object.ChildrenVersion + RectTransform.SizeVersion;
        foreach (var item in items)
            sum += item.SizeVersion;
        return sum;
    }

    /// <summary>Puts the upper left corner of a child at a point of the group.</summary>
    protected void Put(RectTransform child, Vector2 upperLeft)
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
