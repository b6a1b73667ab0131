/*
 * Lays out items in rows of equal cells, of which just the visible rows exist as objects.
 * Scrolling to other rows or a refill changes the dependency hash, and the next layout pass then
 * calls Arrange. It moves unneeded cells to the spare stack, takes cells from there or from
 * CreateCell, and has FillCell fill them. Both functions must be set before the first item is
 * shown, and the object needs a parent, whose rectangle is the viewport.
 */
namespace Korvu.Engine.Canvases;

/// <summary>Shows a long list in a <see cref="ScrollView"/>, but only creates as many cells as are visible.</summary>
public sealed class CellLayout : LayoutComponent
{
    readonly Dictionary<int, SceneObject> visibleCells = [];
    readonly Stack<SceneObject> spareCells = [];
    readonly List<int> indicesToRelease = [];
    /// <summary>
    /// Refill raises itemsVersion; while it differs from shownItemsVersion, Arrange releases every
    /// visible cell.
    /// </summary>
    int count, itemsVersion, shownItemsVersion;

    /// <summary>With a width of 0, each cell fills a row.</summary>
    public Vector2 CellSize { get; set; } = new(100);

    public Vector2 Spacing { get; set; }

    public float Padding { get; set; }

    /// <summary>Creates an empty cell as a child of the given object.</summary>
    public Func<SceneObject, SceneObject> CreateCell { get; set; } = null!;

    public Action<SceneObject, int> FillCell { get; set; } = null!;

    /// <summary>Setting the number of items also refills all visible cells.</summary>
    public int Count
    {
        get => count;
        set
        {
            count = value;
            Refill();
        }
    }

    /// <summary>
    /// One extra spacing makes up for the last column having none. With size 330, padding 10,
    /// spacing 5 and cells of 100, 315.5 / 105 gives 3; the 0.5 absorbs rounding errors.
    /// </summary>
    public int ColumnCount => CellSize.X <= 0 ? 1
        : Math.Max(1, (int)((RectTransform.Size.X - 2 * Padding + Spacing.X + 0.5f) / (CellSize.X + Spacing.X)));

    int RowCount => (count + ColumnCount - 1) / ColumnCount;

    float RowStep => CellSize.Y + Spacing.Y;

    Rect Viewport => RectTransform.Of(Object.Parent!).Rect;

    /// <summary>
    /// How far the top of the list lies above the top of the viewport.
    /// </summary>
    float ScrollOffset => Object.LocalPosition.Y + RectTransform.Rect.Max.Y - Viewport.Max.Y;

    (int First, int Last) VisibleRows => (Math.Max(0, (int)MathF.Floor((ScrollOffset - Padding) / RowStep)),
        Math.Min(RowCount - 1, (int)MathF.Floor((ScrollOffset - Padding + Viewport.Height) / RowStep)));

    /// <summary>Must be called when items have changed.</summary>
    public void Refill()
    {
        itemsVersion++;
        RequestLayout();
    }

    public SceneObject? FindCell(int index) => visibleCells.GetValueOrDefault(index);

    public void ScrollToCell(int index, bool atOnce = false) =>
        Object.GetInParents<ScrollView>()?.ScrollTo(() =>
            Padding + index / ColumnCount * RowStep + CellSize.Y / 2, atOnce);

    protected override int GetDependencyHash() =>
        HashCode.Combine(VisibleRows, ColumnCount, RectTransform.Size.X, itemsVersion);

    protected override void Arrange()
    {
        var height = MathF.Max(0, RowCount * RowStep - Spacing.Y) + 2 * Padding;
        if (RectTransform.Size.Y != height)
        {
            RectTransform.Resize(RectTransform.Size with { Y = height });
            Object.GetInParents<ScrollView>()?.ClampPosition();
        }

        // Read after resizing and clamping, which can both move the list. At offset 250, padding
        // 10, row step 100 and viewport height 300, rows 2 to 5 are visible; with 3 columns these
        // are items 6 to 17.
        var (firstRow, lastRow) = VisibleRows;
        var (firstIndex, endIndex) = (firstRow * ColumnCount, Math.Min(count, (lastRow + 1) * ColumnCount));
        indicesToRelease.Clear();
        foreach (var index in visibleCells.Keys)
            if (index < firstIndex || index >= endIndex || shownItemsVersion != itemsVersion)
                indicesToRelease.Add(index);
        foreach (var index in indicesToRelease)
            ReleaseCell(index);
        for (var index = firstIndex; index < endIndex; index++)
            if (!visibleCells.ContainsKey(index))
                ShowCell(index);
        shownItemsVersion = itemsVersion;
        // Done only now, so that cells reused above are not switched off and on again.
        foreach (var spareCell in spareCells)
            spareCell.SetActive(false);
        foreach (var (index, cell) in visibleCells)
            Place(RectTransform.Of(cell), index);
    }

    void ReleaseCell(int index)
    {
        visibleCells.Remove(index, out var cell);
        spareCells.Push(cell!);
    }

    void ShowCell(int index)
    {
        var cell = spareCells.TryPop(out var spareCell) ? spareCell : CreateCell(Object);
        visibleCells[index] = cell;
        cell.SetActive(true);
        FillCell(cell, index);
    }

    void Place(RectTransform cell, int index)
    {
        var (column, row) = (index % ColumnCount, index / ColumnCount);
        var width = CellSize.X > 0 ? CellSize.X : RectTransform.Size.X - 2 * Padding;
        // With width 330, three cells of 100 and spacing 5, 20 remain, so the first column starts
        // at 10.
        var unusedWidth = RectTransform.Size.X - ColumnCount * (width + Spacing.X) + Spacing.X;
        cell.Place(new(0, 1), new(unusedWidth / 2 + column * (width + Spacing.X), -Padding - row * RowStep),
            new(width, CellSize.Y));
    }
}
