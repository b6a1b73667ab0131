using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Methods that add widgets to a screen. The <c>Area</c> of a widget sets the position and size of the widget.
/// </summary>
public static partial class WidgetExtensions
{
    extension(Component widget)
    {
        public RectTransform Area => RectTransform.Of(widget.Object);
    }

    extension(UILocLabelBase label)
    {
        /// <summary>The area of the label's parent, for example of a title band or a badge.</summary>
        public RectTransform ParentArea => RectTransform.Of(label.Object.Parent!);
    }

    extension(RectTransform area)
    {
        public RectTransform PlaceTopLeft(float left, float top, float width, float height) =>
            area.Place(new(0, 1), new(left, -top), new(width, height));
    }

    extension(SceneObject parent)
    {
        public RectTransform AddArea(string name = "Area") => RectTransform.Of(parent.AddChild(name));

        public Image AddImage(Sprite sprite, string name = "Image") => parent.AddChild(name).Add<Image>(image =>
            (image.Sprite, image.IsRaycastTarget) = (sprite, false));

        public Image AddIcon(string icon) => parent.AddChild(icon).Add<Image>(image =>
            (image.Sprite, image.PreserveAspect, image.IsRaycastTarget) = (WidgetSprites.Icon(icon), true, false));

        /// <param name="textId">0 for a label whose text is set later.</param>
        public UILocLabelTextMesh AddLabel(LocID textId, TextStyle style,
            TextAlignment alignment = TextAlignment.Center)
        {
            var labelObject = parent.AddChild("Label");
            var mesh = labelObject.Add<TextMesh>(mesh =>
            {
                (mesh.FontSize, mesh.SmallestFontSize, mesh.Color, mesh.Alignment) =
                    (style.Size, Theme.SmallestTextSize, style.Color, alignment);
                mesh.Overflow = TextOverflow.Ellipsis;
            });
            mesh.RectTransform.Fill();
            return labelObject.Add<UILocLabelTextMesh>(label =>
            {
                (label.AssignedFontType, label.FontOverrideStyle) = (style.FontType, style.FontStyle);
                label.AssignedLocID = textId;
            });
        }

        public UILocLabelTextMesh AddParagraph(LocID textId, TextStyle style,
            TextAlignment alignment = TextAlignment.TopLeft)
        {
            var label = parent.AddLabel(textId, style, alignment);
            label.TextMesh.SmallestFontSize = null;
            label.TextMesh.Overflow = TextOverflow.Visible;
            label.Object.Add<ContentFitter>();
            return label;
        }

        /// <summary>A text that needs no translation, such as a name or a number.</summary>
        public UILocLabelTextMesh AddText(string text, TextStyle style, TextAlignment alignment = TextAlignment.Center)
        {
            var label = parent.AddLabel(textId: 0, style, alignment);
            label.SetTextDirectly(text);
            return label;
        }

        Image AddTouchArea() => parent.Add<Image>(image => image.Color = Color.Clear);

        SceneObject AddChild(string name) => new(name, parent) { Layer = Layers.UI };
    }
}
