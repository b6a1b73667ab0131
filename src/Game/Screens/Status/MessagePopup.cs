namespace Korvu.Game.Screens.Status;

/// <summary>A popup that shows one of several messages. Each message has its own board.</summary>
public abstract class MessagePopup<T> : UIPanel where T : struct, Enum
{
    readonly Dictionary<T, SceneObject> boards = [];

    /// <summary>Adds the board for a message. Returns the row for its buttons.</summary>
    /// <param name="isOnBoard">Whether the character stands beside the text, and not behind the board.</param>
    protected SceneObject AddBoard(T message, string character, LocID title, LocID text, bool isOnBoard = false)
    {
        var boardArea = Object.AddArea($"{message}");
        (boardArea.SizeDelta, boardArea.AnchoredPosition) = (new(920, 460), new(0, -60));
        var frame = boardArea.Object.AddFrame(title, out _);
        frame.Area.Fill();
        if (isOnBoard)
            frame.Object.AddCharacter(character).Area.Place(Vector2.Zero, new(-14, 22), new(400, 356));
        else
            frame.AddCharacterBehind(character, 0, 330);
        frame.Object.AddLabel(text,
            TextStyle.PopupText).Area.Fill(isOnBoard ? 390 : Theme.Margin, 76, Theme.Margin, 60);
        boards[message] = boardArea.Object;
        return frame.Object.AddButtonRow();
    }

    protected void ShowBoard(T message)
    {
        foreach (var (boardMessage, board) in boards)
            board.SetActive(EqualityComparer<T>.Default.Equals(boardMessage, message));
    }

    protected bool IsShown(T message) => boards[message].IsActiveSelf;

    /// <summary>Adds a text for the remaining time, above the buttons of a board.</summary>
    protected static UILocLabelTextMesh AddCountdown(SceneObject board)
    {
        var label = board.AddLabel(LocIDs.Shop_TimeRemainingHM, TextStyle.Heading);
        label.Area.FillPart(Vector2.Zero, new(1, 0), Theme.Margin, 80, Theme.Margin, -150);
        return label;
    }

    /// <summary>The remaining hours and minutes, at least <paramref name="minMinutes"/>.</summary>
    protected static LocSubstring[] FormatTime(TimeSpan remainingTime, int minMinutes)
    {
        var minutes = Math.Max((int)remainingTime.TotalMinutes, minMinutes);
        return [(minutes / 60).ToString(), (minutes % 60).ToString()];
    }
}
