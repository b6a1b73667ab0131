using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

// The parts that popups have in common.
public static partial class WidgetExtensions
{
    extension(UIPanel_Popup popup)
    {
        /// <summary>
        /// Adds a board with a title and a text, and darkens the screen behind it. Both texts are defaults for requests
        /// without their own. The board leaves room for a row of buttons on its lower edge.
        /// </summary>
        public Painting AddPopupFrame(Vector2 size, LocID title, LocID text, Color? band = null, Color? frameColor = null)
        {
            var board = popup.AddPopupArea(size).AddFrame(frameColor);
            board.Area.Fill();
            popup.PopupTitle = board.Object.AddTitleBand(title, band ?? Palette.Blue);
            popup.PopupTitle.Background.Between(new(0, 1), Vector2.One, 46, -64, 46, -32);
            popup.PopupBodyText = board.Object.AddLabel(text, TextStyle.PopupText);
            popup.PopupBodyText.Area.Fill(Theme.Margin, Theme.RowHeight / 2 + 4, Theme.Margin, 66);
            return board;
        }
    }

    extension(UIPanel popup)
    {
        /// <summary>Adds an area in the middle of the screen that pops up and darkens the screen behind it.</summary>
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
        /// <summary>Adds a character who looks over the top of a board.</summary>
        /// <param name="x">The distance from the middle of the board.</param>
        public Painting AddCharacterBehind(string name, float x, float height)
        {
            var character = board.Object.Parent!.AddCharacter(name);
            character.Area.At(new(0.5f, 1), new(x, -56), new(height * 1.5f, height), new(0.5f, 0));
            character.Object.SiblingIndex = board.Object.SiblingIndex;
            character.Object.Add<RiseAnimation>();
            return character;
        }

        public void AddBeggingCharacter() => board.AddLeaningCharacter("beggar", 330, Color.Parse("#F4F0F4"));

        /// <summary>
        /// Adds a character who rests both paws on the board. Most pictures include the paws already.
        /// </summary>
        public void AddLeaningCharacter(string name, float height, Color fur)
        {
            board.AddCharacterBehind(name, 0, height);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                var paw = board.Object.AddPainting(new Paw(fur));
                paw.RaycastTarget = false;
                paw.Area.At(new(0.5f, 1), new(side * 139, 2), new(88, 70), new(0.5f));
                paw.Object.Add<RiseAnimation>(static rise => rise.Distance = 30);
            }
        }
    }

    extension(SceneObject parent)
    {
        /// <summary>Adds a row for buttons that share the width of a frame and hang half over its lower edge.</summary>
        public SceneObject AddButtonRow()
        {
            var row = parent.AddArea("Buttons");
            row.Between(Vector2.Zero, new(1, 0), Theme.Margin, 4 - Theme.RowHeight / 2, Theme.Margin,
                -4 - Theme.RowHeight / 2);
            // A single button is centred.
            row.Object.Add<StackLayout>(stack =>
                (stack.IsRow, stack.DividesLength, stack.MaxChildLength, stack.Spacing, stack.Alignment) =
                    (true, true, 440, new(Theme.Gap), new(0.5f, 1)));
            row.Object.Add<TextSizeGroup>();
            return row.Object;
        }
    }
}
