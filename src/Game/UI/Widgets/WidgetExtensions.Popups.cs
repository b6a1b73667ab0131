using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

// Frames, characters and buttons for popups.
public static partial class WidgetExtensions
{
    extension(UIPanel_Popup popup)
    {
        /// <summary>
        /// Adds a board with a title and a text, and darkens the screen behind it. Both texts can be replaced each time
        /// the popup is shown.
        /// </summary>
        public Painting AddPopupFrame(Vector2 size, LocID title, LocID text, Color? bandColor = null,
            Color? frameColor = null)
        {
            var board = popup.AddPopupArea(size).AddFrame(frameColor);
            board.Area.Fill();
            popup.PopupTitle = board.Object.AddTitleBand(title, bandColor ?? Palette.Blue);
            popup.PopupTitle.Background.FillPart(new(0, 1), Vector2.One, 46, -64, 46, -32);
            popup.PopupBodyText = board.Object.AddLabel(text, TextStyle.PopupText);
            popup.PopupBodyText.Area.Fill(Theme.Margin, Theme.RowHeight / 2 + 4, Theme.Margin, 66);
            return board;
        }
    }

    extension(UIPanel popup)
    {
        /// <summary>Adds an animated area in the middle of the screen, and darkens the screen behind it.</summary>
        public SceneObject AddPopupArea(Vector2 size)
        {
            popup.Object.AddScrim();
            var area = popup.Object.AddArea("Frame");
            area.SizeDelta = size;
            popup.Object.Add<UIPanelTweenAnimator>(animator =>
                (animator.OnOpen, animator.OnClose) = (new(CommonTweens.OpenPopup), new(CommonTweens.ClosePopup)));
            return area.Object;
        }
    }

    extension(Painting board)
    {
        /// <summary>Adds a character who looks over the upper edge of the board.</summary>
        /// <param name="x">The horizontal distance from the middle of the board.</param>
        public Painting AddCharacterBehind(string name, float x, float height)
        {
            var character = board.Object.Parent!.AddCharacter(name);
            character.Area.Place(new(0.5f, 1), new(x, -56), new(height * 1.5f, height), new(0.5f, 0));
            character.Object.SiblingIndex = board.Object.SiblingIndex;
            character.Object.Add<RiseAnimation>();
            return character;
        }

        /// <summary>Adds a puppy that leans on the board with begging eyes.</summary>
        public void AddBeggingCharacter() => board.AddLeaningCharacter("beggar", 330, Color.Parse("#F4F0F4"));

        /// <summary>Adds a character behind the board, and two paws on the board's upper edge.</summary>
        public void AddLeaningCharacter(string name, float height, Color fur)
        {
            board.AddCharacterBehind(name, 0, height);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                var paw = board.Object.AddPainting(new Paw(fur));
                paw.IsRaycastTarget = false;
                paw.Area.Place(new(0.5f, 1), new(side * 139, 2), new(88, 70), new(0.5f));
                paw.Object.Add<RiseAnimation>(static rise => rise.Distance = 30);
            }
        }
    }

    extension(SceneObject parent)
    {
        /// <summary>Adds a row for buttons on the lower edge of a frame.</summary>
        public SceneObject AddButtonRow()
        {
            var row = parent.AddArea("Buttons");
            row.FillPart(Vector2.Zero, new(1, 0), Theme.Margin, 4 - Theme.RowHeight / 2, Theme.Margin,
                -4 - Theme.RowHeight / 2);
            row.Object.Add<StackLayout>(stack =>
                (stack.IsRow, stack.SharesLengthEqually, stack.MaxChildLength, stack.Spacing, stack.Alignment) =
                    (true, true, 440, new(Theme.Gap), new(0.5f, 1)));
            row.Object.Add<TextSizeGroup>();
            return row.Object;
        }
    }
}
