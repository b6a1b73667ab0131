namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows a list of any length in a <see cref="ScrollView"/>, in cells of equal size. Only the visible cells exist, and
/// they are reused when the list scrolls.
/// </summary>
public sealed class CellLayout : LayoutComponent
{
    readonly Dictionary<int, SceneObject> visibleCells = [];
    readonly Stack<SceneObject> spareCells = [];
    readonly List<int> releasedIndices = [];
    int count, version, filledVersion;

    /// <summary>With a width of 0, each cell fills a row.</summary>
    public Vector2 CellSize { get; set; } = new(100);

    public Vector2 Spacing { get; set; }

    /// <summary>The space between the cells and the edges of the list.</summary>
    public float Padding { get; set; }

    /// <summary>Creates an empty cell as a child of the given object.</summary>
    public Func<SceneObject, SceneObject> CreateCell { get; set; } = null!;

    /// <summary>Shows the item with the given index in a cell.</summary>
    public Action<SceneObject, int> FillCell { get; set; } = null!;

    /// <summary>The number of items. Setting it also refills all visible cells.</summary>
    public int Count
    {
        get => count;
        set
        {
            count = value;
            Refill();
        }
    }

    public int ColumnCount => CellSize.X <= 0 ? 1
        : Math.Max(1, (int)((RectTransform.Size.X - 2 * Padding + Spacing.X + 0.5f) / (CellSize.X + Spacing.X)));

    int RowCount => (count + ColumnCount - 1) / ColumnCount;

    float RowHeight => CellSize.Y + Spacing.Y;

    Rect Viewport => RectTransform.Of(Object.Parent!).Rect;

    /// <summary>How far the list is scrolled down.</summary>
    float ScrollOffset => Object.LocalPosition.Y + RectTransform.Rect.Max.Y - Viewport.Max.Y;

    (int First, int Last) VisibleRows => (Math.Max(0, (int)MathF.Floor((ScrollOffset - Padding) / RowHeight)),
        Math.Min(RowCount - 1, (int)MathF.Floor((ScrollOffset - Padding + Viewport.Height) / RowHeight)));

    /// <summary>Refills the visible cells after their data has changed.</summary>
    public void Refill()
    {
        version++;
        RequestLayout();
    }

    /// <summary>The cell of an item, or null if it is not visible.</summary>
    public SceneObject? FindCell(int index) => visibleCells.GetValueOrDefault(index);

    /// <summary>Scrolls to an item, immediately or with an animation.</summary>
    public void ScrollToCell(int index, bool atOnce = false) =>
        Object.GetInParents<ScrollView>()?.ScrollTo(() =>
            Padding + index / ColumnCount * RowHeight + CellSize.Y / 2, atOnce);

    protected override int DependencyHash() =>
        HashCode.Combine(VisibleRows, ColumnCount, RectTransform.Size.X, version);

    protected override void Arrange()
    {
        var height = MathF.Max(0, RowCount * RowHeight - Spacing.Y) + 2 * Padding;
        if (RectTransform.Size.Y != height)
        {
            RectTransform.Resize(RectTransform.Size with { Y = height });
            Object.GetInParents<ScrollView>()?.ClampPosition();
        }

        var (first, last) = VisibleRows;
        var (from, to) = (first * ColumnCount, Math.Min(count, (last + 1) * ColumnCount));
        releasedIndices.Clear();
        foreach (var index in visibleCells.Keys)
            if (index < from || index >= to || filledVersion != version)
                releasedIndices.Add(index);
        foreach (var index in releasedIndices)
            ReleaseCell(index);
        for (var index = from; index < to; index++)
            if (!visibleCells.ContainsKey(index))
                ShowCell(index);
        filledVersion = version;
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
        var cell = spareCells.TryPop(out var old) ? old : CreateCell(Object);
        visibleCells[index] = cell;
        cell.SetActive(true);
        FillCell(cell, index);
    }

    void Place(RectTransform cell, int index)
    {
        var (column, row) = (index % ColumnCount, index / ColumnCount);
        var width = CellSize.X > 0 ? CellSize.X : RectTransform.Size.X - 2 * Padding;
        // The unused width is divided equally between the left and the right.
        var unusedWidth = RectTransform.Size.X - ColumnCount * (width + Spacing.X) + Spacing.X;
        cell.Place(new(0, 1), new(unusedWidth / 2 + column * (width + Spacing.X), -Padding - row * RowHeight),
            new(width, CellSize.Y));
    }
}
