/*
 * Places children of equal size row by row from the upper left, and aligns the grid as a whole
 * within the content area.
 */
namespace Korvu.Engine.Canvases;

public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set; } = new(100);

    /// <summary>0 means as many columns as fit.</summary>
    public int ColumnCount { get; set; }

    protected override void ArrangeChildren(List<RectTransform> children)
    {
        const float roundingTolerance = 0.01f;
        var cellStride = CellSize + Spacing;
        var columnCount = ColumnCount > 0 ? ColumnCount
            : Math.Max(1, (int)((ContentArea.Width + Spacing.X + roundingTolerance) / cellStride.X));
        var rowCount = (children.Count + columnCount - 1) / columnCount;
        // The last row and column have no spacing: 7 children in 3 columns, with cells of 100 and
        // spacing 10, need 3 * 110 - 10 = 320 both ways.
        var gridSize = new Vector2(Math.Min(columnCount, children.Count), rowCount) * cellStride
            - (children.Count > 0 ? Spacing : Vector2.Zero);
        RequiredSize = gridSize + PaddingSize;
        if (ResizesToContent)
            Resize(new Vector2(RectTransform.Size.X, RequiredSize.Y));

        // Must follow the resize, which changes the content area.
        var gridUpperLeft = GetAlignedUpperLeft(gridSize);
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Size != CellSize)
                children[i].Resize(CellSize);
            PlaceChild(children[i], gridUpperLeft + new Vector2(i % columnCount, -(i / columnCount)) * cellStride);
        }
    }
}
