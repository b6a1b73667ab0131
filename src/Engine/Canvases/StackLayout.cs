namespace Korvu.Engine.Canvases;

/// <summary>Arranges its children in a column from the top, or in a row from the left.</summary>
public sealed class StackLayout : LayoutGroup
{
    public bool IsRow { get; set; }

    /// <summary>Gives all children the width of the column or the height of the row.</summary>
    public bool StretchesChildren { get; set; }

    /// <summary>Divides the height of the column or the width of the row equally among the children.</summary>
    public bool ChildrenHaveEqualLength { get; set; }

    /// <summary>Has no effect unless <see cref="ChildrenHaveEqualLength"/> is true.</summary>
    public float MaxChildLength { get; set; } = float.MaxValue;

    /// <summary>This child fills the space that the other children leave.</summary>
    public RectTransform? SpaceFillingChild { get; set; }

    protected override void ArrangeChildren(List<RectTransform> children)
    {
        var lengthAxis = IsRow ? Vector2.UnitX : Vector2.UnitY;
        var breadthAxis = Vector2.One - lengthAxis;
        var totalSpacing = Spacing * Math.Max(0, children.Count - 1);
        // Lengths and breadths are vectors: in a column, a length is (0, y) and a breadth is (x, 0).
        var (totalLength, maxBreadth) = (Vector2.Zero, Vector2.Zero);
        if (SpaceFillingChild.IsAlive() && children.Contains(SpaceFillingChild))
        {
            var otherLengths = Vector2.Zero;
            foreach (var child in children)
                otherLengths += child == SpaceFillingChild ? Vector2.Zero : child.Size * lengthAxis;
            var remainingSize = Vector2.Max(Vector2.Zero, ContentArea.Size - totalSpacing - otherLengths);
            Resize(SpaceFillingChild, SpaceFillingChild.Size * breadthAxis + remainingSize * lengthAxis);
        }
        foreach (var child in children)
        {
            var size = child.Size;
            if (StretchesChildren)
                size = size * lengthAxis + ContentArea.Size * breadthAxis;
            if (ChildrenHaveEqualLength)
                size = size * breadthAxis + Vector2.Min((ContentArea.Size - totalSpacing) / children.Count,
                    new(MaxChildLength)) * lengthAxis;
            Resize(child, size);
            totalLength += child.Size * lengthAxis;
            maxBreadth = Vector2.Max(maxBreadth, child.Size * breadthAxis);
        }
        totalLength += totalSpacing * lengthAxis;
        RequiredSize = totalLength + maxBreadth + PaddingSize;
        if (ResizesToContent)
            Resize(RectTransform.Size * breadthAxis + RequiredSize * lengthAxis);

        var area = ContentArea;
        var alignmentFromUpperLeft = new Vector2(Alignment.X, Alignment.Y - 1);
        var childUpperLeft = new Vector2(area.Min.X, area.Max.Y)
            + (area.Size - totalLength) * alignmentFromUpperLeft * lengthAxis;
        foreach (var child in children)
        {
            var alignmentOffset = (area.Size - child.Size) * alignmentFromUpperLeft * breadthAxis;
            PlaceChild(child, childUpperLeft + alignmentOffset);
            childUpperLeft += (child.Size + Spacing) * (IsRow ? Vector2.UnitX : -Vector2.UnitY);
        }
    }
}
