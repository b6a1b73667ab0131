namespace Korvu.Engine.Canvases;

/// <summary>Arranges the active children of its object, except those with a disabled RectTransform.</summary>
public abstract class LayoutGroup : LayoutComponent
{
    readonly List<RectTransform> arrangedChildren = [];

    /// <summary>Left, bottom, right and top.</summary>
    public Vector4 Padding { get; set; }

    public Vector2 Spacing { get; set; }

    /// <summary>(0, 0) is the lower left corner and (1, 1) the upper right corner.</summary>
    public Vector2 Alignment { get; set; } = new(0, 1);

    /// <summary>If true, a row takes the width of its children, and a column or a grid takes their height.</summary>
    public bool ResizesToContent { get; set; }

    public Vector2 RequiredSize { get; protected set; }

    protected Rect ContentArea => RectTransform.Rect.Shrink(Padding.X, Padding.Y, Padding.Z, Padding.W);

    protected Vector2 PaddingSize => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    protected sealed override void Arrange()
    {
        arrangedChildren.Clear();
        foreach (var child in Object.Children)
            if (child.IsActiveSelf && RectTransform.Of(child) is { Enabled: true } rectTransform)
            {
                // A child that stretches with the group would make the group grow without end.
                if (rectTransform.AnchorMin != rectTransform.AnchorMax)
                    rectTransform.Place(new(0, 1), position: Vector2.Zero, rectTransform.Size, rectTransform.Pivot);
                arrangedChildren.Add(rectTransform);
            }
        ArrangeChildren(arrangedChildren);
    }

    protected abstract void ArrangeChildren(List<RectTransform> children);

    protected override int GetDependencyHash()
    {
        var sum = Object.ChildrenVersion + RectTransform.SizeVersion;
        foreach (var child in arrangedChildren)
            sum += child.SizeVersion;
        return sum;
    }

    /// <summary>Returns where <see cref="Alignment"/> puts the upper left corner of contents with this size.</summary>
    protected Vector2 GetAlignedUpperLeft(Vector2 size)
    {
        var freeSpace = ContentArea.Size - size;
        return new Vector2(
            ContentArea.Min.X + freeSpace.X * Alignment.X, ContentArea.Max.Y - freeSpace.Y * (1 - Alignment.Y));
    }

    protected void PlaceChild(RectTransform child, Vector2 upperLeft)
    {
        var pivotPosition = upperLeft + new Vector2(child.Size.X * child.Pivot.X, child.Size.Y * (child.Pivot.Y - 1));
        var oldPivotPosition = child.Object.LocalPosition;
        child.AnchoredPosition += pivotPosition - new Vector2(oldPivotPosition.X, oldPivotPosition.Y);
    }

    protected void Resize(Vector2 size) => Resize(RectTransform, size);

    protected static void Resize(RectTransform target, Vector2 size)
    {
        if (target.Size != size)
            target.Resize(size);
    }
}
