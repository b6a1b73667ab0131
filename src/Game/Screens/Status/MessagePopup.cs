namespace Korvu.Game.Screens.Status;

/// <summary>A popup with a board for each of several messages. Only one board is visible.</summary>
public abstract class MessagePopup<T> : UIPanel where T : struct, Enum
{
    readonly Dictionary<T, SceneObject> boards = [];

    /// <summary>
    /// Adds the board for a message, with a character. Returns the row to which the caller adds buttons.
    /// </summary>
    /// <param name="isOnBoard">Whether the character is on the board, beside the text. Otherwise it is behind the
    /// board.</param>
    protected SceneObject AddBoard(T message, string character, LocID title, LocID text, bool isOnBoard = false)
    {
        var stand = Object.AddArea($"{message}");
        (stand.SizeDelta, stand.AnchoredPosition) = (new(920, 460), new(0, -60));
        var frame = stand.Object.AddFrame(title, out _);
        frame.Area.Fill();
        if (isOnBoard)
            frame.Object.AddCharacter(character).Area.At(Vector2.Zero, new(-14, 22), new(400, 356));
        else
            frame.AddCharacterBehind(character, 0, 330);
        frame.Object.AddLabel(text,
            TextStyle.PopupText).Area.Fill(isOnBoard ? 390 : Theme.Margin, 76, Theme.Margin, 60);
        boards[message] = stand.Object;
        return frame.Object.AddButtonRow();
    }

    protected void ShowBoard(T message)
    {
        foreach (var (boardMessage, board) in boards)
            board.SetActive(EqualityComparer<T>.Default.Equals(boardMessage, message));
    }

    protected bool IsShown(T message) => boards[message].IsActiveSelf;

    /// <summary>A line above the buttons of a board that shows the remaining time.</summary>
    protected static UILocLabelTextMesh AddCountdown(SceneObject board)
    {
        var label = board.AddLabel(LocIDs.Shop_TimeRemainingHM, TextStyle.Heading);
        label.Area.Between(Vector2.Zero, new(1, 0), Theme.Margin, 80, Theme.Margin, -150);
        return label;
    }

    /// <summary>The remaining hours and minutes, at least <paramref name="minMinutes"/>.</summary>
    protected static LocSubstring[] FormatTime(TimeSpan remainingTime, int minMinutes)
    {
        var minutes = Math.Max((int)remainingTime.TotalMinutes, minMinutes);
        return [(minutes / 60).ToString(), (minutes % 60).ToString()];
    }
}
