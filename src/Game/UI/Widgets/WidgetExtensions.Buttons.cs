using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Audio;

namespace Korvu.Game.UI.Widgets;

// Buttons, tabs, switches and tooltips.
public static partial class WidgetExtensions
{
    extension(Component widget)
    {
        /// <summary>Shows a short text while the pointer rests on the widget.</summary>
        public void AddTooltip(LocID text) => widget.Object.Add<Tooltip>(tooltip => tooltip.Text = text);
    }

    extension(Button button)
    {
        /// <summary>Lets a key press the button, unless a popup in front of it receives the keys.</summary>
        /// <param name="visibleTime">How long the button must be visible before the key works, in seconds.</param>
        public Button WithShortcut(Key key, float visibleTime = 0)
        {
            button.Object.Add<Shortcut>(shortcut => (shortcut.Key, shortcut.Delay) = (key, visibleTime));
            return button;
        }
    }

    extension(SceneObject parent)
    {
        /// <summary>
        /// A glossy button that sinks when it is pressed. If the parent has a <see cref="TextSizeGroup"/>, the texts of
        /// its buttons have the same size.
        /// </summary>
        public Button AddButton(LocID text, Tone tone, Action? onClick = null)
        {
            var button = parent.AddCustomButton(tone, onClick, out var face);
            var label = face.AddLabel(text, TextStyle.Button);
            label.Area.Fill(26, 6, 26, 6);
            parent.Get<TextSizeGroup>()?.Add(label.TextMesh);
            return button;
        }

        /// <summary>A round button with an icon.</summary>
        public Button AddIconButton(string icon, Tone tone, Action? onClick = null)
        {
            var button = parent.AddCustomButton(tone, onClick, out var face, radius: 200);
            button.Area.SizeDelta = new(Theme.RowHeight - Theme.ButtonDepth, Theme.RowHeight);
            face.AddIcon(icon).Area.Fill(17, 17, 17, 17);
            return button;
        }

        /// <summary>
        /// A button with an arrow to the left (-1) or to the right (1). The same arrow key on the keyboard presses it,
        /// too.
        /// </summary>
        public Button AddArrowButton(int side, Action<int> onPressed)
        {
            var button = parent.AddIconButton("plain-arrow", Tone.Blue, () => onPressed(side))
                .WithShortcut(side < 0 ? Key.Left : Key.Right);
            button.Object.GetInChildren<Image>(true)!.Object.LocalAngles = new(0, 0, side * 90);
            return button;
        }

        /// <summary>A close button on the upper right corner of the parent. Escape presses it, too.</summary>
        public Button AddCloseButton(Action? onClick = null)
        {
            var button = parent.AddCrossButton(onClick).WithShortcut(Key.Escape);
            button.Area.Place(Vector2.One, new(34, 34), new(Theme.RowHeight - Theme.ButtonDepth, Theme.RowHeight));
            // A click beside the window also closes it.
            if (parent.GetInParents<FocusScope>()?.Object.Find("Scrim") is { } scrim && scrim.Get<Button>() is null)
                scrim.Add<Button>().OnClick += button.Click;
            return button;
        }

        /// <summary>A round red button with a cross. The caller sets its size.</summary>
        public Button AddCrossButton(Action? onClick = null)
        {
            var button = parent.AddCustomButton(Tone.Red, onClick, out var face, radius: 200);
            face.AddCustomPainting(static (canvas, area) =>
            {
                var halfSize = MathF.Min(area.Width, area.Height) / 2;
                var (left, top, right, bottom) =
                    (area.MidX - halfSize, area.MidY - halfSize, area.MidX + halfSize, area.MidY + halfSize);
                foreach (var (width, color) in (ReadOnlySpan<(float, SkiaSharp.SKColor)>)[(halfSize * 1.52f, Skia.Ink),
                    (halfSize * 0.85f, SkiaSharp.SKColors.White)])
                {
                    using var fallingLine = Skia.Line(new(left, top), new(right, bottom));
                    using var risingLine = Skia.Line(new(left, bottom), new(right, top));
                    canvas.Stroke(fallingLine, color, width);
                    canvas.Stroke(risingLine, color, width);
                }
            }, 16, "Cross").Area.FillPart(new(0.32f), new(0.68f), 0, 0, 0, 0);
            return button;
        }

        /// <summary>The most important button of a screen: large and golden, with an optional icon.</summary>
        public Button AddMainButton(LocID text, string? icon = null, Action? onClick = null)
        {
            var button = parent.AddCustomButton(Tone.Gold, onClick, out var face, radius: 52, depth: 22);
            button.Area.SizeDelta = new(540, 198);
            button.Object.Add<Au_ButtonClickAudio>(static sound =>
                sound.sfx = Au_ButtonClickAudio.SoundEffects.UI_Play);
            var label = face.AddLabel(text, TextStyle.Headline with { Size = 128 });
            label.Area.FillPart(new(icon is null ? 0 : 0.34f, 0), Vector2.One, 30, 12, 30, 12);
            if (icon is not null)
                face.AddIcon(icon).Area.FillPart(Vector2.Zero, new(0.38f, 1), 36, 26, 0, 26);
            return button;
        }

        /// <summary>An empty button. Add its content to <paramref name="face"/>.</summary>
        public Button AddCustomButton(Tone tone, Action? onClick, out SceneObject face,
            float radius = Theme.ButtonRadius, float depth = Theme.ButtonDepth)
        {
            var item = parent.AddPart("Button");
            var buttonBase = item.Add<Painting>();
            buttonBase.Area.SizeDelta = new(360, Theme.RowHeight);
            var facePainting = item.AddPart("Face").Add<Painting>();
            facePainting.IsRaycastTarget = false;
            facePainting.Area.Fill(0, depth);
            face = facePainting.Object;
            var button = item.Add<Button>();
            button.OnClick += onClick;
            item.Add<ButtonAnimation>(animation =>
                (animation.Face, animation.Base, animation.Tone, animation.CornerRadius, animation.Depth) =
                (facePainting, buttonBase, tone, radius, depth));
            return button;
        }

        /// <summary>
        /// Tabs on a rod, one for each page of a screen. All have the given colour, except the selected one.
        /// </summary>
        public Tabs AddTabs(Color color, params ReadOnlySpan<(string? Icon, LocID Name)> pages)
        {
            var item = parent.AddPart("Tabs");
            var tabs = item.Add<Tabs>();
            foreach (var (icon, name) in pages)
                tabs.Add(name, icon, color);
            var rod =
                item.AddPainting(new WoodBoard(Palette.Lacquer)
                {
                    CornerRadius = 10, Thickness = 0, ShadowSize = 8,
                }, "Rod");
            rod.Area.FillPart(new(0, 1), Vector2.One, -10, -14, -10, -8);
            tabs.SelectedIndex = 0;
            return tabs;
        }

        /// <summary>A switch with a text beside it, in colours for a paper background.</summary>
        public Toggle AddToggle(LocID text, bool isOn = false, Action<bool>? onChanged = null)
        {
            var item = parent.AddPart("Toggle");
            item.AddTouchArea().Area.SizeDelta = new(560, Theme.RowHeight - Theme.ButtonDepth);
            var track = item.AddImage(WidgetSprites.BarBackground, "Track");
            track.Area.Place(new(1, 0.5f), default, new(148, 76));
            var filling = track.Object.AddImage(WidgetSprites.BarFilling(Tone.Green), "On");
            filling.Area.Fill(Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth);
            var knob = track.Object.AddImage(WidgetSprites.ButtonFace(Tone.Gold), "Knob");
            item.AddLabel(text, TextStyle.Body, TextAlignment.Left).Area.Fill(0, 0, 172);
            var toggle = item.Add<Toggle>(toggle =>
            {
                toggle.CheckMark = filling.Object;
                toggle.SetValueWithoutEvent(isOn);
            });
            item.Add<SwitchKnob>(part => part.Knob = knob.Area);
            toggle.OnChanged += onChanged;
            return toggle;
        }
    }
}
