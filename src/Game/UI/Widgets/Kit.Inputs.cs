/*
 * Builds text fields, sliders and scroll views on one pattern: an object gets images and areas for
 * its parts, then the component that runs it, which is handed those parts. An image on the object
 * itself catches the pointer, since the parts made by AddImage let it through. The component is
 * returned, so that the caller can place it and listen to it.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Text;
using Korvu.Game.UI.Labels;

namespace Korvu.Game.UI.Widgets;

// What the player writes, moves and scrolls.
public static partial class Kit
{
    extension(SceneObject parent)
    {
        /// <summary>A line to write in.</summary>
        public TextField AddField(LocID placeholder, int characterLimit = 0)
        {
            var item = parent.AddPart("Field");
            var hollow = item.Add<Image>(image => image.Sprite = Painted.Hollow);
            hollow.Area.SizeDelta = new(620, Look.RowHeight - Look.Lip);
            var field = item.Add<TextField>(field =>
            {
                (field.CharacterLimit, field.Margin) = (characterLimit, 40);
                // The format is copied with another size, so its other settings stay as they are.
                field.Format = field.Format with { Size = TypeStyle.Body.Size + 4 };
            });
            field.OnFocusChanged += isFocused => hollow.Sprite = isFocused ? Painted.HollowInUse : Painted.Hollow;
            item.Add<PlaceholderLabel>(label => label.AssignedLocID = placeholder);
            return field;
        }

        public Slider AddSlider(float value = 0, Action<float>? onChanged = null)
        {
            var item = parent.AddPart("Slider");
            item.AddTouchArea().Area.SizeDelta = new(620, Look.RowHeight - Look.Lip);
            var track = item.AddImage(Painted.DarkHollow, "Track");
            track.Area.Between(new(0, 0.5f), new(1, 0.5f), -10, -22, -10, -22);
            var run = item.AddArea("Run");
            run.Fill(10, 0, 10);
            var filled = run.Object.AddImage(Painted.Filling(Tone.Gold), "Filled");
            // Leaves a border of 6 inside the track. At the left the filling starts at 10 - 14 =
            // -4 and the track at -10; in height they measure 32 and 44.
            filled.Area.Between(new(0, 0.5f), new(1, 0.5f), -14, -16, 0, -16);
            var handle = run.Object.AddImage(Painted.Face(Tone.Gold), "Handle");
            handle.Area.At(new(0, 0.5f), default, new(76), new(0.5f));
            var slider = item.Add<Slider>(slider =>
            {
                (slider.Filled, slider.Handle) = (filled.Area, handle.Area);
                // The parts are assigned first, so they are in place when the value is set.
                slider.SetSilently(value);
            });
            slider.OnChanged += onChanged;
            return slider;
        }

        /// <summary>A window on a column of things that may be longer than it. Add these to <c>Content</c>.</summary>
        public ScrollView AddScroll()
        {
            var item = parent.AddPart("Scroll");
            // Lets the pointer also find the gaps between the things in the column.
            item.AddTouchArea();
            var window = item.AddArea("Window");
            // Leaves 34 at the right: 20 for the bar and 14 as a gap.
            window.Fill(0, 0, 34);
            window.Object.Add<ClipRect>();
            var content = window.Object.AddArea("Content");
            content.Between(new(0, 1), Vector2.One);
            // The content hangs from the upper edge of the window and grows downwards, so its
            // beginning stays in place when things are added.
            content.Pivot = new(0.5f, 1);
            content.Object.Add<StackLayout>(stack =>
                (stack.Stretches, stack.FitsContent, stack.Spacing, stack.Padding) = (true, true, new(Look.Gap / 2), new(8)));
            // Belongs to the item and not to the window, so the ClipRect does not cut it off.
            var bar = item.AddImage(Painted.DarkHollow, "Bar");
            bar.Area.Between(new(1, 0), Vector2.One, -20);
            var thumb = bar.Object.AddImage(Painted.Filling(Tone.Gold), "Thumb");
            item.Add<ScrollThumb>(part => (part.Bar, part.Thumb) = (bar.Object, thumb.Area));
            return item.Add<ScrollView>(view => view.Content = content);
        }
    }
}
