/*
 * Builds buttons and switches from images, labels and the components that run them. AddButton and
 * AddIconButton start from AddPill, which makes two layers, a socket on the object itself and a
 * face above it, and hands out the face to be filled. AddToggle puts a track, a mark and a knob
 * beside a label. Images from AddImage let the pointer through, so each widget has an image on its
 * own object to catch it.
 */
using Korvu.Engine.Canvases;
using Korvu.Game.UI.Labels;

namespace Korvu.Game.UI.Widgets;

// What the player presses.
public static partial class Kit
{
    extension(SceneObject parent)
    {
        /// <summary>A pill that sinks when pressed.</summary>
        public Button AddButton(LocID text, Tone tone, Action? onClick = null)
        {
            var button = parent.AddPill(tone, onClick, out var face);
            face.AddLabel(text, TypeStyle.Button).Area.Fill(34, 8, 34, 8);
            return button;
        }

        /// <summary>A round button with a silhouette.</summary>
        public Button AddIconButton(string icon, Tone tone, Action? onClick = null)
        {
            var button = parent.AddPill(tone, onClick, out var face);
            // The face ends Look.Lip above the lower edge, so a width smaller by the same amount
            // makes it square.
            button.Area.SizeDelta = new(Look.RowHeight - Look.Lip, Look.RowHeight);
            face.AddIcon(icon).Area.Fill(17, 17, 17, 17);
            return button;
        }

        /// <summary>A pill whose face the caller furnishes.</summary>
        public Button AddPill(Tone tone, Action? onClick, out SceneObject face)
        {
            var item = parent.AddPart("Button");
            var socket = item.Add<Image>(image => image.Sprite = Painted.Socket(tone));
            socket.Area.SizeDelta = new(360, Look.RowHeight);
            var top = item.AddImage(Painted.Face(tone), "Face");
            // The strip left free at the bottom lets the socket show below the face.
            top.Area.Fill(0, Look.Lip, 0, 0);
            face = top.Object;
            var button = item.Add<Button>();
            button.OnClick += onClick;
            item.Add<PressedLook>(look => (look.Face, look.Socket, look.Tone) = (top, socket, tone));
            return button;
        }

        /// <summary>A switch with its meaning beside it.</summary>
        public Toggle AddToggle(LocID text, bool isOn = false, Action<bool>? onChanged = null)
        {
            var item = parent.AddPart("Toggle");
            // Makes the whole row react, also between the text and the track.
            item.AddTouchArea().Area.SizeDelta = new(560, Look.RowHeight - Look.Lip);
            var track = item.AddImage(Painted.DarkHollow, "Track");
            track.Area.At(new(1, 0.5f), default, new(148, 76));
            var on = track.Object.AddImage(Painted.Filling(Tone.Green), "On");
            on.Area.Fill(Look.Outline, Look.Outline, Look.Outline, Look.Outline);
            var knob = track.Object.AddImage(Painted.Face(Tone.Gold), "Knob");
            // Keeps the text clear of the track at the right: 148 for its width and 24 as a gap.
            item.AddLabel(text, TypeStyle.Body, Engine.Text.TextAlignment.Left).Area.Fill(0, 0, 172);
            var toggle = item.Add<Toggle>(toggle =>
            {
                toggle.Mark = on.Object;
                // Set silently and before the handler is attached, so onChanged hears only of
                // later changes.
                toggle.SetSilently(isOn);
            });
            item.Add<SwitchKnob>(part => part.Knob = knob.Area);
            toggle.OnChanged += onChanged;
            return toggle;
        }
    }
}
