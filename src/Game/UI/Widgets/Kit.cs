using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// What every screen is built from. Each call adds one widget below an object and answers with the part that matters;
/// <c>Area</c> then places it.
/// </summary>
public static partial class Kit
{
    extension(Component widget)
    {
        public RectTransform Area => RectTransform.Of(widget.Object);
    }

    extension(UILocLabelBase label)
    {
        /// <summary>What a text stands on, such as its band, seal or plate.</summary>
        public RectTransform Sign => RectTransform.Of(label.Object.Parent!);
    }

    extension(RectTransform area)
    {
        /// <summary>A place measured from the upper left corner of the parent, as drawings give it.</summary>
        public RectTransform Place(float x, float y, float width, float height) => area.At(new(0, 1), new(x, -y), new(width, height));
    }

    extension(SceneObject parent)
    {
        /// <summary>An empty rectangle, to place several things together.</summary>
        public RectTransform AddArea(string name = "Area") => RectTransform.Of(parent.AddPart(name));

        public Image AddImage(Sprite sprite, string name = "Image") => parent.AddPart(name).Add<Image>(image =>
            (image.Sprite, image.RaycastTarget) = (sprite, false));

        /// <summary>A silhouette such as "padlock" or "cancel".</summary>
        public Image AddIcon(string icon) => parent.AddPart(icon).Add<Image>(image =>
            (image.Sprite, image.PreserveAspect, image.RaycastTarget) = (Painted.Icon(icon), true, false));

        /// <summary>
        /// A text of the table. It fills its parent until placed, and where a language needs more room, it shrinks as far as can be read.
        /// </summary>
        public UILocLabelTextMesh AddLabel(LocID text, TypeStyle style, TextAlignment alignment = TextAlignment.Center)
        {
            var item = parent.AddPart("Label");
            var mesh = item.Add<TextMesh>(mesh =>
            {
                (mesh.Size, mesh.SmallestSize, mesh.Color, mesh.Alignment) = (style.Size, Look.SmallestType, style.Color, alignment);
                mesh.Overflow = TextOverflow.Ellipsis;
            });
            mesh.RectTransform.Fill();
            return item.Add<UILocLabelTextMesh>(label =>
            {
                (label.AssignedFontStyle, label.TranslatedFontStyle) = (style.Font, style.Ink);
                label.AssignedLocID = text;
            });
        }

        /// <summary>A text that is as high as it needs to be, for columns and scrolled pages.</summary>
        public UILocLabelTextMesh AddParagraph(LocID text, TypeStyle style, TextAlignment alignment = TextAlignment.TopLeft)
        {
            var label = parent.AddLabel(text, style, alignment);
            label.TextMesh.SmallestSize = null;
            label.TextMesh.Overflow = TextOverflow.Overflow;
            label.Object.Add<ContentFitter>();
            return label;
        }

        /// <summary>A text that is in no table, such as a name or a number, shown as it is.</summary>
        public UILocLabelTextMesh AddText(string text, TypeStyle style, TextAlignment alignment = TextAlignment.Center)
        {
            var label = parent.AddLabel(0, style, alignment);
            label.SetTextDirectly(text);
            return label;
        }

        /// <summary>Lets the pointer find the whole rectangle, not only what is painted in it.</summary>
        Image AddTouchArea() => parent.Add<Image>(image => image.Color = Color.Clear);

        SceneObject AddPart(string name) => new(name, parent) { Layer = Layers.UI };
    }
}
