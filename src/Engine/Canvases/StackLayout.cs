namespace Korvu.Engine.Canvases;

/// <summary>Arranges its children in a column from the top, or in a row from the left.</summary>
public sealed class StackLayout : LayoutGroup
{
    public bool IsRow { get; set; }

    /// <summary>Stretches all children to the width of the column or the height of the row.</summary>
    public bool StretchesChildren { get; set; }

    /// <summary>
    /// Gives all children an equal share of the length, which is the height of a column or the width of a row.
    /// </summary>
    public bool SharesLengthEqually { get; set; }

    /// <summary>The maximum length of a child if <see cref="SharesLengthEqually"/> is set.</summary>
    public float MaxChildLength { get; set; } = float.MaxValue;

    /// <summary>A child that fills the remaining length.</summary>
    public RectTransform? GrowingChild { get; set; }

    protected override void Arrange(List<RectTransform> children)
    {
        var lengthAxis = IsRow ? Vector2.UnitX : Vector2.UnitY;
        var breadthAxis = Vector2.One - lengthAxis;
        var totalSpacing = Spacing * Math.Max(0, children.Count - 1);
        var (totalLength, maxBreadth) = (Vector2.Zero, Vector2.Zero);
        if (GrowingChild.IsAlive() && children.Contains(GrowingChild))
        {
            var otherLengths = Vector2.Zero;
            foreach (var child in children)
                otherLengths += child == GrowingChild ? Vector2.Zero : child.Size * lengthAxis;
            var remaining = Vector2.Max(Vector2.Zero, ContentArea.Size - totalSpacing - otherLengths);
            Resize(GrowingChild, GrowingChild.Size * breadthAxis + remaining * lengthAxis);
        }
        foreach (var child in children)
        {
            var size = child.Size;
            if (StretchesChildren)
                size = size * lengthAxis + ContentArea.Size * breadthAxis;
            if (SharesLengthEqually)
                size = size * breadthAxis + Vector2.Min((ContentArea.Size - totalSpacing) / children.Count,
                    new(MaxChildLength)) * lengthAxis;
            Resize(child, size);
            totalLength += child.Size * lengthAxis;
            maxBreadth = Vector2.Max(maxBreadth, child.Size * breadthAxis);
        }
        totalLength += totalSpacing * lengthAxis;
        ContentSize = totalLength + maxBreadth + PaddingSize;
        if (FitsContent)
            Resize(RectTransform.Size * breadthAxis + ContentSize * lengthAxis);

        var area = ContentArea;
        var upperLeft = new Vector2(area.Min.X, area.Max.Y)
            + (area.Size - totalLength) * new Vector2(Alignment.X, Alignment.Y - 1) * lengthAxis;
        foreach (var child in children)
        {
            var alignmentOffset = (area.Size - child.Size) * new Vector2(Alignment.X, Alignment.Y - 1) * breadthAxis;
            PlaceChild(child, upperLeft + alignmentOffset);
            upperLeft += (child.Size + Spacing) * (IsRow ? Vector2.UnitX : -Vector2.UnitY);
        }
    }
}
