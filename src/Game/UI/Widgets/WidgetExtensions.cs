using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// The building blocks of all screens. Each method adds one widget below an object and returns its main part. Place it
/// through <c>Area</c>.
/// </summary>
public static partial class WidgetExtensions
{
    extension(Component widget)
    {
        public RectTransform Area => RectTransform.Of(widget.Object);
    }

    extension(UILocLabelBase label)
    {
        /// <summary>The background of a text, such as its band, badge or plate.</summary>
        public RectTransform Background => RectTransform.Of(label.Object.Parent!);
    }

    extension(RectTransform area)
    {
        /// <summary>
        /// Places the rectangle by its upper left corner, measured from the upper left corner of the parent.
        /// </summary>
        public RectTransform PlaceTopLeft(float x, float y, float width, float height) =>
            area.At(new(0, 1), new(x, -y), new(width, height));
    }

    extension(SceneObject parent)
    {
        /// <summary>An empty rectangle that groups other widgets.</summary>
        public RectTransform AddArea(string name = "Area") => RectTransform.Of(parent.AddPart(name));

        public Image AddImage(Sprite sprite, string name = "Image") => parent.AddPart(name).Add<Image>(image =>
            (image.Sprite, image.RaycastTarget) = (sprite, false));

        /// <summary>An icon such as "padlock" or "cancel".</summary>
        public Image AddIcon(string icon) => parent.AddPart(icon).Add<Image>(image =>
            (image.Sprite, image.PreserveAspect, image.RaycastTarget) = (WidgetSprites.Icon(icon), true, false));

        /// <summary>
        /// A translated text. It fills its parent until it is placed. If the translation is too long, its letters get
        /// smaller, but not too small to read.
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

        /// <summary>A translated text that is as high as its lines, for columns and scrolling pages.</summary>
        public UILocLabelTextMesh AddParagraph(LocID text, TextStyle style,
            TextAlignment alignment = TextAlignment.TopLeft)
        {
            var label = parent.AddLabel(text, style, alignment);
            label.TextMesh.SmallestSize = null;
            label.TextMesh.Overflow = TextOverflow.Overflow;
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
