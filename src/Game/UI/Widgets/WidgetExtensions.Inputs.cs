using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

// Text fields and sliders.
public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        /// <summary>A text field with one line.</summary>
        /// <param name="characterLimit">With 0, the text can have any length.</param>
        public TextField AddTextField(LocID placeholder, int characterLimit = 0)
        {
            var item = parent.AddPart("Field");
            var background = item.Add<Image>(image => image.Sprite = WidgetSprites.FieldBackground);
            background.Area.SizeDelta = new(620, Theme.RowHeight - Theme.ButtonDepth);
            var field = item.Add<TextField>(field =>
            {
                (field.CharacterLimit, field.Margin) = (characterLimit, 40);
                field.Format = field.Format with { Size = TextStyle.Body.Size + 4 };
            });
            var shake = item.Add<TweenAnimator>(static animator => (animator.AutoPlay, animator.Tween) =
                (false, new(CommonTweens.SmallShake)));
            field.OnOverflow += shake.Play;
            field.OnFocusChanged += isFocused => background.Sprite = isFocused ? WidgetSprites.FocusedFieldBackground
                : WidgetSprites.FieldBackground;
            item.Add<PlaceholderLabel>(label => label.AssignedLocID = placeholder);
            return field;
        }

        public Slider AddSlider(float value = 0, Action<float>? onChanged = null)
        {
            var item = parent.AddPart("Slider");
            item.AddTouchArea().Area.SizeDelta = new(620, Theme.RowHeight - Theme.ButtonDepth);
            var track = item.AddImage(WidgetSprites.BarBackground, "Track");
            track.Area.FillPart(new(0, 0.5f), new(1, 0.5f), 0, -22, 0, -22);
            var slideArea = item.AddArea("Run");
            slideArea.Fill(38, 0, 38);
            var filled = slideArea.Object.AddImage(WidgetSprites.BarFilling(Tone.Gold), "Filled");
            filled.Area.FillPart(new(0, 0.5f), new(1, 0.5f), -32, -16, 0, -16);
            var handle = slideArea.Object.AddImage(WidgetSprites.ButtonFace(Tone.Gold), "Handle");
            handle.Area.Place(new(0, 0.5f), default, new(76), new(0.5f));
            var slider = item.Add<Slider>(slider =>
            {
                (slider.FilledPart, slider.Handle) = (filled.Area, handle.Area);
                slider.SetValueWithoutEvent(value);
            });
            slider.OnChanged += onChanged;
            return slider;
        }
    }
}
