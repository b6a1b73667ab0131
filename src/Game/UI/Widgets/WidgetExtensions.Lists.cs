/*
 * Builds scrolling views from plain scene objects. AddScrollView and AddList both go through
 * AddCustomScrollView, which makes a clipped viewport with a content area inside, then calls
 * addLayout to put a layout on the content, and finally adds the scroll bar if one is wanted. A
 * list creates and fills its cells through two callbacks that share one dictionary.
 */
namespace Korvu.Game.UI.Widgets;

public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        /// <summary>A scrolling column of widgets, which belong in <see cref="ScrollView.Content"/>.</summary>
        public ScrollView AddScrollView(float padding = 16) =>
            parent.AddCustomScrollView(content => content.Add<StackLayout>(stack =>
                (stack.StretchesChildren, stack.ResizesToContent, stack.Spacing, stack.Padding) =
                    (true, true, new(Theme.Gap / 2), new(padding))));

        /// <summary>The list is empty until <see cref="CellLayout.Count"/> is set.</summary>
        /// <typeparam name="T">The widgets of a cell, as returned by <paramref name="addCellWidgets"/>.</typeparam>
        /// <param name="cellSize">With a width of 0, each cell fills a row.</param>
        public CellLayout AddList<T>(Vector2 cellSize, Func<SceneObject, T> addCellWidgets, Action<T, int> fillCell,
            float spacing = 16, float padding = 16, bool hasScrollBar = true)
        {
            // CreateCell stores the widgets of a cell here and FillCell looks them up, so a cell
            // that CreateCell did not make fails with a KeyNotFoundException.
            var widgetsByCell = new Dictionary<SceneObject, T>();
            // Stays null only until AddCustomScrollView calls addLayout, which happens before it
            // returns.
            CellLayout layout = null!;
            parent.AddCustomScrollView(content => layout = content.Add<CellLayout>(newLayout =>
            {
                (newLayout.CellSize, newLayout.Spacing, newLayout.Padding) = (cellSize, new(spacing), padding);
                newLayout.CreateCell = list =>
                {
                    var cell = list.AddArea("Cell").Object;
                    widgetsByCell[cell] = addCellWidgets(cell);
                    return cell;
                };
                newLayout.FillCell = (cell, index) => fillCell(widgetsByCell[cell], index);
            }), hasScrollBar);
            return layout;
        }

        ScrollView AddCustomScrollView(Action<SceneObject> addLayout, bool hasScrollBar = true)
        {
            var viewObject = parent.AddChild("Scroll");
            viewObject.AddTouchArea().Area.Fill();
            var viewport = viewObject.AddArea("Viewport");
            viewport.Fill(right: hasScrollBar ? ScrollBar.ReservedWidth : 0);
            viewport.Object.Add<ClipRect>();
            var content = viewport.Object.AddArea("Content");
            // The content is tied to the viewport's top edge and takes its width. With the pivot
            // on that edge too, a taller content grows downwards.
            content.SetAnchorsAndMargins(new(0, 1), Vector2.One);
            content.Pivot = new(0.5f, 1);
            var view = viewObject.Add<ScrollView>(view => view.Content = content);
            addLayout(content.Object);
            if (!hasScrollBar)
                return view;
            var bar = viewObject.AddChild("Bar").Add<Image>(image => image.Sprite = WidgetSprites.BarBackground);
            // The bar stands at the right edge, from 28 to 8 units inside it, so it is 20 wide.
            bar.Area.SetAnchorsAndMargins(new(1, 0), Vector2.One, left: -28, bottom: 12, right: 8, top: 12);
            var thumb = bar.Object.AddImage(WidgetSprites.BarFilling(Tone.Gold), "Thumb");
            bar.Object.Add<ScrollBar>(scrollBar => (scrollBar.View, scrollBar.Thumb) = (view, thumb.Area));
            return view;
        }
    }
}
