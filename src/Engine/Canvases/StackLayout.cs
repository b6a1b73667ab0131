namespace Korvu.Engine.Canvases;

/// <summary>Arranges its children in a column from the top, or in a row from the left.</summary>
public sealed class StackLayout : LayoutGroup
{
    public bool IsRow { get; set; }

    /// <summary>Stretches all children to the width of the column or the height of the row.</summary>
    public bool StretchesChildren { get; set; }

    /// <summary>Divides the length of the group equally among the children.</summary>
    public bool DividesLength { get; set; }

    /// <summary>The maximum length of a child when the length is divided.</summary>
    public float MaxChildLength { get; set; } = float.MaxValue;

    /// <summary>A child that fills the remaining length.</summary>
    public RectTransform? GrowingChild { get; set; }

    protected override void Arrange(List<RectTransform> children)
    {
        var along = IsRow ? Vector2.UnitX : Vector2.UnitY;
        var across = Vector2.One - along;
        var gaps = Spacing * Math.Max(0, children.Count - 1);
        var (length, breadth) = (Vector2.Zero, Vector2.Zero);
        if (GrowingChild.IsAlive() && children.Contains(GrowingChild))
        {
            var others = Vector2.Zero;
            foreach (var child in children)
                others += child == GrowingChild ? Vector2.Zero : child.Size * along;
            var remaining = Vector2.Max(Vector2.Zero, ContentArea.Size - gaps - others);
            Resize(GrowingChild, GrowingChild.Size * across + remaining * along);
        }
        foreach (var child in children)
        {
            var size = child.Size;
            if (StretchesChildren)
                size = size * along + ContentArea.Size * across;
            if (DividesLength)
                size = size * across + Vector2.Min((ContentArea.Size - gaps) / children.Count,
                    new(MaxChildLength)) * along;
            Resize(child, size);
            length += child.Size * along;
            breadth = Vector2.Max(breadth, child.Size * across);
        }
        length += gaps * along;
        ContentSize = length + breadth + PaddingSize;
        if (FitsContent)
            Resize(RectTransform.Size * across + ContentSize * along);

        var area = ContentArea;
        var corner = new Vector2(area.Min.X, area.Max.Y)
            + (area.Size - length) * new Vector2(Alignment.X, Alignment.Y - 1) * along;
        foreach (var child in children)
        {
            var alignmentOffset = (area.Size - child.Size) * new Vector2(Alignment.X, Alignment.Y - 1) * across;
            PlaceChild(child, corner + alignmentOffset);
            corner += (child.Size + Spacing) * (IsRow ? Vector2.UnitX : -Vector2.UnitY);
        }
    }
}
