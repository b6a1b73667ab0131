namespace Korvu.Engine.Canvases;

/// <summary>Arranges its children in a column from the top, or in a row from the left.</summary>
public sealed class StackLayout : LayoutGroup
{
    public bool IsRow { get; set; }

    /// <summary>Gives all children the width of the column or the height of the row.</summary>
    public bool StretchesChildren { get; set; }

    /// <summary>Divides the height of the column or the width of the row equally among the children.</summary>
    public bool ChildrenHaveEqualLength { get; set; }

    /// <summary>The limit applies only if <see cref="ChildrenHaveEqualLength"/> is true.</summary>
    public float MaxChildLength { get; set; } = float.MaxValue;

    public RectTransform? SpaceFillingChild { get; set; }

    protected override void ArrangeChildren(List<RectTransform> children)
    {
        var lengthAxis = IsRow ? Vector2.UnitX : Vector2.UnitY;
        var breadthAxis = Vector2.One - lengthAxis;
        // Lengths and breadths are vectors: in a column, a length is (0, y) and a breadth is (x, 0).
        var spacingLength = Spacing * Math.Max(0, children.Count - 1) * lengthAxis;
        var (totalLength, maxBreadth) = (Vector2.Zero, Vector2.Zero);
        if (SpaceFillingChild.IsAlive() && children.Contains(SpaceFillingChild))
        {
            var otherLengths = Vector2.Zero;
            foreach (var child in children)
                otherLengths += child == SpaceFillingChild ? Vector2.Zero : child.Size * lengthAxis;
            var remainingSize = Vector2.Max(Vector2.Zero, ContentArea.Size - spacingLength - otherLengths);
            Resize(SpaceFillingChild, SpaceFillingChild.Size * breadthAxis + remainingSize * lengthAxis);
        }
        foreach (var child in children)
        {
            var size = child.Size;
            if (StretchesChildren)
                size = size * lengthAxis + ContentArea.Size * breadthAxis;
            if (ChildrenHaveEqualLength)
                size = size * breadthAxis + Vector2.Min((ContentArea.Size - spacingLength) / children.Count,
                    new(MaxChildLength)) * lengthAxis;
            Resize(child, size);
            totalLength += child.Size * lengthAxis;
            maxBreadth = Vector2.Max(maxBreadth, child.Size * breadthAxis);
        }
        totalLength += spacingLength;
        RequiredSize = totalLength + maxBreadth + PaddingSize;
        if (ResizesToContent)
            Resize(RectTransform.Size * breadthAxis + RequiredSize * lengthAxis);

        var area = ContentArea;
        // (0, 0) is the upper left, and (1, -1) the lower right.
        var alignmentFromUpperLeft = new Vector2(Alignment.X, Alignment.Y - 1);
        var nextChildStart = new Vector2(area.Min.X, area.Max.Y)
            + (area.Size - totalLength) * alignmentFromUpperLeft * lengthAxis;
        foreach (var child in children)
        {
            var crossAlignmentOffset = (area.Size - child.Size) * alignmentFromUpperLeft * breadthAxis;
            PlaceChild(child, nextChildStart + crossAlignmentOffset);
            nextChildStart += (child.Size + Spacing) * (IsRow ? Vector2.UnitX : -Vector2.UnitY);
        }
    }
}
