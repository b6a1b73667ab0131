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
        var totalSpacing = LengthOf(Spacing) * Math.Max(0, children.Count - 1);
        if (SpaceFillingChild.IsAlive() && children.Contains(SpaceFillingChild))
        {
            var otherLengths = 0f;
            foreach (var child in children)
                otherLengths += child == SpaceFillingChild ? 0 : LengthOf(child.Size);
            var remainingLength = MathF.Max(0, LengthOf(ContentArea.Size) - totalSpacing - otherLengths);
            Resize(SpaceFillingChild, ToSize(remainingLength, BreadthOf(SpaceFillingChild.Size)));
        }
        var (totalLength, maxBreadth) = (0f, 0f);
        foreach (var child in children)
        {
            var length = ChildrenHaveEqualLength
                ? MathF.Min((LengthOf(ContentArea.Size) - totalSpacing) / children.Count, MaxChildLength)
                : LengthOf(child.Size);
            Resize(child, ToSize(length, BreadthOf(StretchesChildren ? ContentArea.Size : child.Size)));
            totalLength += LengthOf(child.Size);
            maxBreadth = MathF.Max(maxBreadth, BreadthOf(child.Size));
        }
        totalLength += totalSpacing;
        RequiredSize = ToSize(totalLength, maxBreadth) + PaddingSize;
        if (ResizesToContent)
            Resize(ToSize(LengthOf(RequiredSize), BreadthOf(RectTransform.Size)));

        var nextUpperLeft = GetAlignedUpperLeft(ToSize(totalLength, maxBreadth));
        foreach (var child in children)
        {
            // Each child is aligned on its own: horizontally in a column, and vertically in a row.
            var ownUpperLeft = GetAlignedUpperLeft(child.Size);
            PlaceChild(child, IsRow ? new(nextUpperLeft.X, ownUpperLeft.Y) : new(ownUpperLeft.X, nextUpperLeft.Y));
            nextUpperLeft += new Vector2(child.Size.X + Spacing.X, -(child.Size.Y + Spacing.Y));
        }
    }

    float LengthOf(Vector2 size) => IsRow ? size.X : size.Y;

    float BreadthOf(Vector2 size) => IsRow ? size.Y : size.X;

    Vector2 ToSize(float length, float breadth) => IsRow ? new(length, breadth) : new(breadth, length);
}
