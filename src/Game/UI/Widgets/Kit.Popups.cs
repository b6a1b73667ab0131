using Korvu.Engine.Canvases;

namespace Korvu.Game.UI.Widgets;

// What popups have in common.
public static partial class Kit
{
    extension(UIPanel_Popup popup)
    {
        /// <summary>
        /// Gives a popup its frame, with title and text, before a darkened screen. Both texts stand for requests that bring none.
        /// The text leaves room for a row of keys that hang over the lower edge.
        /// </summary>
        public Painting Dress(Vector2 size, LocID title, LocID text)
        {
            popup.Object.AddScrim();
            var frame = popup.Object.AddFrame(title, out var titleLabel);
            frame.Area.SizeDelta = size;
            var body = frame.Object.AddLabel(text, TypeStyle.Body);
            body.Area.Fill(Look.Margin, Look.RowHeight / 2 + 8, Look.Margin, 50);
            (popup.PopupTitle, popup.PopupBodyText) = (titleLabel, body);
            popup.Object.Add<UIPanelTweenAnimator>(animator =>
                (animator.OnOpen, animator.OnClose) = (new(Motions.PopupIn), new(Motions.PopupOut)));
            return frame;
        }
    }

    extension(SceneObject parent)
    {
        /// <summary>Room for keys that hang half over the lower edge of a frame and share its width.</summary>
        public SceneObject AddButtonRow()
        {
            var row = parent.AddArea("Buttons");
            row.Between(Vector2.Zero, new(1, 0), Look.Margin, 4 - Look.RowHeight / 2, Look.Margin, -4 - Look.RowHeight / 2);
            row.Object.Add<StackLayout>(stack => (stack.IsRow, stack.Shares, stack.Spacing) = (true, true, new(Look.Gap)));
            return row.Object;
        }
    }
}
