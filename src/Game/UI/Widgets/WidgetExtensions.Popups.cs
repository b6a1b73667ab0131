/*
 * Assembles popups from a dark background, a frame, a title band, a body text and a row of
 * buttons. AddPopupFrame starts with AddContentRoot, fills the new object with the frame and
 * stores both labels in the popup. The remaining methods decorate a finished frame with characters
 * or add the buttons.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

public static partial class WidgetExtensions
{
    extension(UIPanel_Popup popup)
    {
        public ArtworkImage AddPopupFrame(Vector2 size, LocID title, LocID text, Color? bandColor = null,
            Color? frameColor = null)
        {
            var frame = popup.AddContentRoot(size).AddFrame(frameColor);
            frame.Area.Fill();
            popup.PopupTitle = frame.Object.AddTitleOnBand(title, bandColor ?? Palette.Blue);
            // Spans the top edge from 64 units below to 32 above, which makes the band 96 high and
            // replaces its default size.
            popup.PopupTitle.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 46,
                bottom: -64, right: 46, top: -32);
            popup.PopupBodyText = frame.Object.AddLabel(text, TextStyle.PopupText);
            // The bottom margin ends where the upper edge of a row from AddButtonRow would lie on
            // this frame. The top margin leaves 2 units below the band.
            popup.PopupBodyText.Area.Fill(left: Theme.Margin, bottom: Theme.ButtonHeight / 2 + 4, right: Theme.Margin,
                top: 66);
            return frame;
        }
    }

    extension(UIPanel popup)
    {
        /// <summary>Returns an empty object for the popup's content, in front of a dark background.</summary>
        public SceneObject AddContentRoot(Vector2 size)
        {
            // Must come before the frame area, because later siblings are drawn in front.
            popup.Object.AddScrim();
            var area = popup.Object.AddArea("Frame");
            area.SizeDelta = size;
            popup.Object.Add<UIPanelTweenAnimator>(animator =>
                (animator.OnOpen, animator.OnClose) = (new(CommonTweens.OpenPopup), new(CommonTweens.ClosePopup)));
            return area.Object;
        }
    }

    extension(ArtworkImage frame)
    {
        public ArtworkImage AddCharacterBehind(string name, float xFromCenter, float height)
        {
            var character = frame.Object.Parent!.AddCutoutPicture(name);
            // The pivot is at the picture's foot, so its lowest 56 units lie behind the frame. A
            // height of 330 gives a width of 495.
            character.Area.Place(new(0.5f, 1), new(xFromCenter, -56), new(height * 1.5f, height), pivot: new(0.5f, 0));
            // Taking the frame's index pushes the frame one place further to the front.
            character.Object.SiblingIndex = frame.Object.SiblingIndex;
            character.Object.Add<RiseAnimation>();
            return character;
        }

        public void AddBeggingKorvu() =>
            frame.AddCharacterWithPawsOnTop("beggar", height: 330, Color.Parse("#F4F0F4"));

        // The paws are children of the frame and so appear in front of it, while the character
        // itself is behind, as if it held on to the edge.
        public void AddCharacterWithPawsOnTop(string name, float height, Color fur)
        {
            frame.AddCharacterBehind(name, xFromCenter: 0, height);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                var paw = frame.Object.AddPainting(new Paw(fur));
                paw.IsRaycastTarget = false;
                paw.Area.Place(new(0.5f, 1), new(side * 139, 2), new(88, 70), pivot: new(0.5f));
                paw.Object.Add<RiseAnimation>(static animation => animation.Distance = 30);
            }
        }
    }

    extension(SceneObject parent)
    {
        public SceneObject AddButtonRow()
        {
            // The margins below make the row exactly one button high, with its middle 4 units
            // above the edge.
            var row = parent.AddArea("Buttons");
            // The row lies across the parent's lower edge.
            row.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: Theme.Margin, bottom: 4 - Theme.ButtonHeight / 2,
                right: Theme.Margin, top: -4 - Theme.ButtonHeight / 2);
            row.Object.Add<StackLayout>(stack =>
                (stack.IsRow, stack.ChildrenHaveEqualLength, stack.MaxChildLength, stack.Spacing, stack.Alignment) =
                    (true, true, 440, new(Theme.Gap), new(0.5f, 1)));
            row.Object.Add<FontSizeGroup>();
            return row.Object;
        }
    }
}
