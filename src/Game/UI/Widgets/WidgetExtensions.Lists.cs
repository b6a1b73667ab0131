namespace Korvu.Game.UI.Widgets;

// Scrolling lists.
public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        /// <summary>A scrolling column. Add widgets to its <c>Content</c>.</summary>
        public ScrollView AddScrollView(float padding = 16) =>
            parent.AddCustomScrollView(content => content.Add<StackLayout>(stack =>
                (stack.StretchesChildren, stack.FitsContent, stack.Spacing, stack.Padding) =
                    (true, true, new(Theme.Gap / 2), new(padding))));

        /// <summary>
        /// A list or grid of any length that creates only its visible cells. It is empty until its
        /// <see cref="CellLayout.Count"/> is set.
        /// </summary>
        /// <param name="cellSize">With a width of 0, each cell fills a row.</param>
        /// <param name="createCell">Adds the widgets of a new cell and returns what <paramref name="fillCell"/> needs
        /// to fill them.</param>
        /// <param name="fillCell">Shows the entry with the given index in a cell.</param>
        public CellLayout AddList<T>(Vector2 cellSize, Func<SceneObject, T> createCell, Action<T, int> fillCell,
            float spacing = 16, float padding = 16, bool hasScrollBar = true)
        {
            var widgets = new Dictionary<SceneObject, T>();
            CellLayout layout = null!;
            parent.AddCustomScrollView(content => layout = content.Add<CellLayout>(layout =>
            {
                (layout.CellSize, layout.Spacing, layout.Padding) = (cellSize, new(spacing), padding);
                layout.CreateCell = list =>
                {
                    var cell = list.AddArea("Cell").Object;
                    widgets[cell] = createCell(cell);
                    return cell;
                };
                layout.FillCell = (cell, index) => fillCell(widgets[cell], index);
            }), hasScrollBar);
            return layout;
        }

        ScrollView AddCustomScrollView(Action<SceneObject> addLayout, bool hasScrollBar = true)
        {
            var item = parent.AddPart("Scroll");
            item.AddTouchArea().Area.Fill();
            var window = item.AddArea("Window");
            window.Fill(0, 0, hasScrollBar ? ScrollBar.Width : 0);
            window.Object.Add<ClipRect>();
            var content = window.Object.AddArea("Content");
            content.FillPart(new(0, 1), Vector2.One);
            content.Pivot = new(0.5f, 1);
            var view = item.Add<ScrollView>(view => view.Content = content);
            addLayout(content.Object);
            if (!hasScrollBar)
                return view;
            var bar = item.AddPart("Bar").Add<Image>(image => image.Sprite = WidgetSprites.BarBackground);
            bar.Area.FillPart(new(1, 0), Vector2.One, -28, 12, 8, 12);
            var thumb = bar.Object.AddImage(WidgetSprites.BarFilling(Tone.Gold), "Thumb");
            bar.Object.Add<ScrollBar>(part => (part.View, part.Thumb) = (view, thumb.Area));
            return view;
        }
    }
}
