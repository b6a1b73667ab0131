/*
 * Builds text fields and sliders from images, a behaviour component and event handlers, and
 * returns the component for callers to read or subscribe to. Starting values are set before
 * onChanged is attached, and the sizes are defaults that a layout or caller may replace.
 */
using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        /// <param name="characterLimit">With 0, the text can have any length.</param>
        public TextField AddTextField(LocID placeholderId, int characterLimit = 0)
        {
            var fieldObject = parent.AddChild("Field");
            var background = fieldObject.Add<Image>(image => image.Sprite = WidgetSprites.FieldBackground);
            background.Area.SizeDelta = new(620, Theme.ButtonHeight - Theme.ButtonDepth);
            var field = fieldObject.Add<TextField>(field =>
            {
                (field.CharacterLimit, field.SideMargin) = (characterLimit, 40);
                // Copying the format changes the font size and leaves the field's other settings
                // alone.
                field.Format = field.Format with { FontSize = TextStyle.Body.Size + 4 };
            });
            // AutoPlay is off so that the field doesn't shake when it appears. It shakes when text
            // gets cut off, which OnTruncated reports.
            var shakeAnimator = fieldObject.Add<TweenAnimator>(static animator => (animator.AutoPlay, animator.Tween) =
                (false, new(CommonTweens.SmallShake)));
            field.OnTruncated += shakeAnimator.Play;
            field.OnFocusChanged += isFocused => background.Sprite = isFocused ? WidgetSprites.FocusedFieldBackground
                : WidgetSprites.FieldBackground;
            fieldObject.Add<PlaceholderLabel>(label => label.AssignedLocID = placeholderId);
            return field;
        }

        /// <param name="value">From 0 to 1.</param>
        public Slider AddSlider(float value = 0, Action<float>? onChanged = null)
        {
            var sliderObject = parent.AddChild("Slider");
            sliderObject.AddTouchArea().Area.SizeDelta = new(620, Theme.ButtonHeight - Theme.ButtonDepth);
            var track = sliderObject.AddImage(WidgetSprites.BarBackground, "Track");
            // Equal negative margins around the middle make the track 44 high, whatever the height
            // of the slider.
            track.Area.SetAnchorsAndMargins(new(0, 0.5f), new(1, 0.5f), bottom: -22, top: -22);
            var slideArea = sliderObject.AddArea("SlideArea");
            // The margins are half the handle's width of 76, so the handle stays within the slider
            // at both 0 and 1.
            slideArea.Fill(left: 38, right: 38);
            var filledPart = slideArea.Object.AddImage(WidgetSprites.BarFilling(Tone.Gold), "Filled");
            // The filling starts 32 before the slide area, which is 6 inside the track's left end.
            // At 32 high, it also leaves 6 of the track above and below.
            filledPart.Area.SetAnchorsAndMargins(new(0, 0.5f), new(1, 0.5f), left: -32, bottom: -16, top: -16);
            var handle = slideArea.Object.AddImage(WidgetSprites.ButtonFace(Tone.Gold), "Handle");
            handle.Area.Place(new(0, 0.5f), position: default, new(76), pivot: new(0.5f));
            var slider = sliderObject.Add<Slider>(slider =>
            {
                (slider.FilledPart, slider.Handle) = (filledPart.Area, handle.Area);
                slider.SetValueWithoutEvent(value);
            });
            slider.OnChanged += onChanged;
            return slider;
        }
    }
}
