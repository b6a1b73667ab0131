using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Adds the widgets of all screens. Methods such as <c>AddLabel</c> return the new widget, and its <c>Area</c> sets the
/// position and size.
/// </summary>
public static partial class WidgetExtensions
{
    extension(Component widget)
    {
        public RectTransform Area => RectTransform.Of(widget.Object);
    }

    extension(UILocLabelBase label)
    {
        /// <summary>The parent of a text, for example its band, badge or plate.</summary>
        public RectTransform Background => RectTransform.Of(label.Object.Parent!);
    }

    extension(RectTransform area)
    {
        /// <summary>
        /// Places the rectangle by its upper left corner, measured from the upper left corner of the parent.
        /// </summary>
        public RectTransform PlaceTopLeft(float x, float y, float width, float height) =>
            area.Place(new(0, 1), new(x, -y), new(width, height));
    }

    extension(SceneObject parent)
    {
        /// <summary>An empty rectangle that groups other widgets.</summary>
        public RectTransform AddArea(string name = "Area") => RectTransform.Of(parent.AddPart(name));

        public Image AddImage(Sprite sprite, string name = "Image") => parent.AddPart(name).Add<Image>(image =>
            (image.Sprite, image.IsRaycastTarget) = (sprite, false));

        /// <summary>An icon such as "padlock" or "cancel".</summary>
        public Image AddIcon(string icon) => parent.AddPart(icon).Add<Image>(image =>
            (image.Sprite, image.PreserveAspect, image.IsRaycastTarget) = (WidgetSprites.Icon(icon), true, false));

        /// <summary>
        /// A text in the player's language. It fills its parent unless its <c>Area</c> is changed. If the text is too
        /// long, its letters get smaller, but stay readable.
        /// </summary>
        public UILocLabelTextMesh AddLabel(LocID text, TextStyle style, TextAlignment alignment = TextAlignment.Center)
        {
            var item = parent.AddPart("Label");
            var mesh = item.Add<TextMesh>(mesh =>
            {
                (mesh.Size, mesh.SmallestSize, mesh.Color, mesh.Alignment) =
                    (style.Size, Theme.SmallestTextSize, style.Color, alignment);
                mesh.Overflow = TextOverflow.Ellipsis;
            });
            mesh.RectTransform.Fill();
            return item.Add<UILocLabelTextMesh>(label =>
            {
                (label.AssignedFontStyle, label.TranslatedFontStyle) = (style.Font, style.FontStyle);
                label.AssignedLocID = text;
            });
        }

        /// <summary>A text in the player's language. Its height follows from the number of lines.</summary>
        public UILocLabelTextMesh AddParagraph(LocID text, TextStyle style,
            TextAlignment alignment = TextAlignment.TopLeft)
        {
            var label = parent.AddLabel(text, style, alignment);
            label.TextMesh.SmallestSize = null;
            label.TextMesh.Overflow = TextOverflow.Visible;
            label.Object.Add<ContentFitter>();
            return label;
        }

        /// <summary>A text that needs no translation, such as a name or a number.</summary>
        public UILocLabelTextMesh AddText(string text, TextStyle style, TextAlignment alignment = TextAlignment.Center)
        {
            var label = parent.AddLabel(0, style, alignment);
            label.SetTextDirectly(text);
            return label;
        }

        /// <summary>Makes the whole rectangle react to the pointer, not only its painted parts.</summary>
        Image AddTouchArea() => parent.Add<Image>(image => image.Color = Color.Clear);

        SceneObject AddPart(string name) => new(name, parent) { Layer = Layers.UI };
    }
}
