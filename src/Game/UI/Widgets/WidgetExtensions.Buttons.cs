/*
 * Builds buttons, tabs and toggles as children of a scene object and returns the component that
 * callers work with. AddCustomButton makes the body, the face and the behaviour; the text, main
 * and round buttons build on it and put their content on the face. Icon and cross buttons go
 * through AddRoundButton, and arrow and close buttons add a shortcut key to those. Handlers are
 * optional except for arrow buttons, and sizes set here are defaults that a caller may replace
 * through Area.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Audio;

namespace Korvu.Game.UI.Widgets;

public static partial class WidgetExtensions
{
    extension(Component widget)
    {
        public void AddTooltip(LocID text) => widget.Object.Add<Tooltip>(tooltip => tooltip.TextId = text);
    }

    extension(Button button)
    {
        /// <param name="worksAfterSeconds">The key works once the button has been visible for this long.</param>
        public Button WithShortcut(Key key, float worksAfterSeconds = 0)
        {
            // The result is the same button, so the call can be chained to the method that creates
            // it.
            button.Object.Add<Shortcut>(shortcut => (shortcut.Key, shortcut.Delay) = (key, worksAfterSeconds));
            return button;
        }
    }

    extension(SceneObject parent)
    {
        public Button AddButton(LocID text, Tone tone, Action? onClick = null)
        {
            var button = parent.AddCustomButton(tone, onClick, out var face);
            var label = face.AddLabel(text, TextStyle.Button);
            label.Area.Fill(left: 26, bottom: 6, right: 26, top: 6);
            // If the parent has a FontSizeGroup, the label joins it; without one, the label stands
            // alone. The group has to be on the parent before the button is added.
            parent.Get<FontSizeGroup>()?.Add(label.TextMesh);
            return button;
        }

        public Button AddIconButton(string icon, Tone tone, Action? onClick = null)
        {
            var button = parent.AddRoundButton(tone, onClick, out var face);
            face.AddIcon(icon).Area.Fill(17, 17, 17, 17);
            return button;
        }

        /// <param name="side">-1 for an arrow to the left, 1 for an arrow to the right.</param>
        public Button AddArrowButton(int side, Action<int> onClick)
        {
            // The sign of side picks the key, but the angle is side * 90, so other values than -1
            // and 1 would leave the arrow askew. With 1, the icon turns by 90 degrees and points
            // right.
            var button = parent.AddIconButton("plain-arrow", Tone.Blue, () => onClick(side))
                .WithShortcut(side < 0 ? Key.Left : Key.Right);
            // The icon points down.
            button.Object.GetInChildren<Image>(includeInactive: true)!.Object.LocalAngles = new(0, 0, side * 90);
            return button;
        }

        public Button AddCloseButton(Action? onClick = null)
        {
            var button = parent.AddCrossButton(onClick).WithShortcut(Key.Escape);
            // The offset of 34 in both directions moves the button out over the parent's upper
            // right corner.
            button.Area.Place(Vector2.One, new(34, 34), button.Area.SizeDelta);
            // AddScrim puts the FocusScope and the child named Scrim on the same object, so the
            // scrim is found from there. It must exist before this call, or the background won't
            // react to clicks. A scrim that already has a Button keeps it, so a second close
            // button isn't connected. Clicks are passed to the close button and so run the same
            // handlers.
            var popup = parent.GetInParents<FocusScope>()?.Object;
            // A click on the dark background closes the popup, too.
            if (popup?.Find("Scrim") is { } scrim && scrim.Get<Button>() is null)
                scrim.Add<Button>().OnClick += button.Click;
            return button;
        }

        public Button AddCrossButton(Action? onClick = null)
        {
            var button = parent.AddRoundButton(Tone.Red, onClick, out var face);
            face.AddCustomPainting(static (canvas, area) =>
            {
                // The smaller side decides, which keeps the cross square and centred in any area.
                var halfSize = MathF.Min(area.Width, area.Height) / 2;
                var (left, top, right, bottom) =
                    (area.MidX - halfSize, area.MidY - halfSize, area.MidX + halfSize, area.MidY + halfSize);
                // Both ink lines are drawn before both white ones. Finishing one line at a time
                // would put the ink of the second across the white of the first. With a half size
                // of 20, the widths are 30.4 and 17, which leaves an outline of 6.7 on each side.
                foreach (var (width, color) in (ReadOnlySpan<(float, SkiaSharp.SKColor)>)[(halfSize * 1.52f, Skia.Ink),
                    (halfSize * 0.85f, SkiaSharp.SKColors.White)])
                {
                    using var fallingLine = Skia.Line(new(left, top), new(right, bottom));
                    using var risingLine = Skia.Line(new(left, bottom), new(right, top));
                    canvas.Stroke(fallingLine, color, width);
                    canvas.Stroke(risingLine, color, width);
                }
            }, overhang: 16, "Cross").Area.SetAnchorsAndMargins(new(0.32f), new(0.68f));
            return button;
        }

        public Button AddMainButton(LocID text, string? icon = null, Action? onClick = null)
        {
            var button = parent.AddCustomButton(Tone.Gold, onClick, out var face, cornerRadius: 52, depth: 22);
            button.Area.SizeDelta = new(540, 198);
            button.Object.Add<Au_ButtonClickAudio>(static audio =>
                audio.sfx = Au_ButtonClickAudio.SoundEffects.UI_Play);
            var label = face.AddLabel(text, TextStyle.LargeTitle with { Size = 128 });
            // With an icon, the label starts at 0.34 * 540 + 30 = 213.6 on the default width and
            // the icon ends at 0.38 * 540 = 205.2, so they don't touch although their anchors
            // overlap. Without an icon, the label has the whole width.
            label.Area.SetAnchorsAndMargins(new(icon is null ? 0 : 0.34f, 0), Vector2.One,
                left: 30, bottom: 12, right: 30, top: 12);
            if (icon is not null)
                face.AddIcon(icon).Area.SetAnchorsAndMargins(Vector2.Zero, new(0.38f, 1),
                    left: 36, bottom: 26, top: 26);
            return button;
        }

        Button AddRoundButton(Tone tone, Action? onClick, out SceneObject face)
        {
            var button = parent.AddCustomButton(tone, onClick, out face, cornerRadius: 200);
            // The face leaves ButtonDepth free at the bottom of the button, so a button that is
            // taller than wide by that much has a square face, which the large radius rounds off.
            var faceDiameter = Theme.ButtonHeight - Theme.ButtonDepth;
            button.Area.SizeDelta = new(faceDiameter, Theme.ButtonHeight);
            return button;
        }

        /// <summary>An empty button. Add its content to <paramref name="face"/>.</summary>
        public Button AddCustomButton(Tone tone, Action? onClick, out SceneObject face,
            float cornerRadius = Theme.ButtonRadius, float depth = Theme.ButtonDepth)
        {
            var buttonObject = parent.AddChild("Button");
            var bodyPainting = buttonObject.Add<ArtworkImage>();
            bodyPainting.Area.SizeDelta = new(360, Theme.ButtonHeight);
            var facePainting = buttonObject.AddChild("Face").Add<ArtworkImage>();
            // The face covers most of the body. It ignores the pointer so that the body, which
            // shares its object with the Button, receives it.
            facePainting.IsRaycastTarget = false;
            facePainting.Area.Fill(bottom: depth);
            face = facePainting.Object;
            var button = buttonObject.Add<Button>();
            // Adding a null handler changes nothing, so callers can leave it out and subscribe
            // later.
            button.OnClick += onClick;
            // Neither painting has any artwork yet. ButtonLook gets both, along with the tone and
            // the measures. The depth must equal the bottom margin of the face above, since that
            // strip is the visible edge of the body.
            buttonObject.Add<ButtonLook>(look =>
                (look.Face, look.Body, look.Tone, look.CornerRadius, look.PressDepth) =
                (facePainting, bodyPainting, tone, cornerRadius, depth));
            return button;
        }

        /// <param name="color">The colour of all tabs except the selected one.</param>
        public Tabs AddTabs(Color color, params ReadOnlySpan<(string? Icon, LocID Name)> pages)
        {
            var tabsObject = parent.AddChild("Tabs");
            var tabs = tabsObject.Add<Tabs>();
            foreach (var (icon, name) in pages)
                tabs.Add(name, icon, color);
            var barAboveTabs = new WoodBoard(Palette.Lacquer) { CornerRadius = 10, Thickness = 0, ShadowSize = 8 };
            // The rod follows the upper edge of the tabs, from 8 above it to 14 below, and juts
            // out 10 at either end. It is added after the tabs so that it lies over their tops.
            tabsObject.AddPainting(barAboveTabs, "Rod").Area
                .SetAnchorsAndMargins(new(0, 1), Vector2.One, left: -10, bottom: -14, right: -10, top: -8);
            // The selection waits until the tabs exist.
            tabs.SelectedIndex = 0;
            return tabs;
        }

        public Toggle AddToggle(LocID text, bool isOn = false, Action<bool>? onChanged = null)
        {
            var toggleObject = parent.AddChild("Toggle");
            // The touch area spans the whole row, so a click on the text switches the toggle as
            // well.
            toggleObject.AddTouchArea().Area.SizeDelta = new(560, Theme.ButtonHeight - Theme.ButtonDepth);
            var track = toggleObject.AddImage(WidgetSprites.BarBackground, "Track");
            track.Area.Place(new(1, 0.5f), position: default, new(148, 76));
            var filling = track.Object.AddImage(WidgetSprites.BarFilling(Tone.Green), "On");
            filling.Area.Fill(Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth);
            var knob = track.Object.AddImage(WidgetSprites.ButtonFace(Tone.Gold), "Knob");
            // The right margin is the track's width of 148 plus a gap of 24, so long texts stay
            // clear of the switch.
            toggleObject.AddLabel(text, TextStyle.Body, TextAlignment.Left).Area.Fill(right: 172);
            var toggle = toggleObject.Add<Toggle>(toggle =>
            {
                toggle.VisibleWhenOn = filling.Object;
                toggle.SetIsOnWithoutEvent(isOn);
            });
            toggleObject.Add<SwitchKnob>(switchKnob => switchKnob.Knob = knob.Area);
            // The starting value is set without an event and before the handler is attached, so
            // onChanged hears of later changes only.
            toggle.OnChanged += onChanged;
            return toggle;
        }
    }
}
