namespace Korvu.Engine.Canvases;

/// <summary>Arranges its children in cells of equal size, row by row from the top.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set; } = new(100);

    /// <summary>The number of columns, or 0 for as many as fit.</summary>
    public int ColumnCount { get; set; }

    protected override void Arrange(List<RectTransform> children)
    {
        var cellDistance = CellSize + Spacing;
        var columns = ColumnCount > 0 ? ColumnCount
            : Math.Max(1, (int)((ContentArea.Width + Spacing.X + 0.01f) / cellDistance.X));
        var rows = (children.Count + columns - 1) / columns;
        var gridSize = new Vector2(Math.Min(columns, children.Count), rows) * cellDistance
            - (children.Count > 0 ? Spacing : Vector2.Zero);
        ContentSize = gridSize + PaddingSize;
        if (FitsContent)
            Resize(new Vector2(RectTransform.Size.X, ContentSize.Y));

        var area = ContentArea;
        var upperLeft = new Vector2(area.Min.X, area.Max.Y)
            + (area.Size - gridSize) * new Vector2(Alignment.X, Alignment.Y - 1);
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Size != CellSize)
                children[i].Resize(CellSize);
            PlaceChild(children[i], upperLeft + new Vector2(i % columns, -(i / columns)) * cellDistance);
        }
    }
}
