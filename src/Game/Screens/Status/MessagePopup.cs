/*
 * Keeps one board per message in boardAreas and switches between them. A subclass adds its boards
 * while the panel is built and fills the button rows it gets back. Later it calls ShowBoard, which
 * turns on the matching board and turns off the rest.
 */
namespace Korvu.Game.Screens.Status;

/// <summary>A popup that shows one of several messages, each on its own board.</summary>
public abstract class MessagePopup<T> : UIPanel where T : struct, Enum
{
    readonly Dictionary<T, SceneObject> boardAreas = [];

    /// <summary>Returns the row for the buttons. Its parent is the new board.</summary>
    /// <param name="isOnBoard">Whether the character stands beside the text instead of behind the board.</param>
    protected SceneObject AddBoardAndGetButtonRow(T message, string characterName, LocID title,
        LocID text, bool isOnBoard = false)
    {
        var boardArea = Object.AddArea($"{message}");
        (boardArea.SizeDelta, boardArea.AnchoredPosition) = (new(920, 460), new(0, -60));
        var frame = boardArea.Object.AddFrame(title, out _);
        frame.Area.Fill();
        if (isOnBoard)
            frame.Object.AddCutoutPicture(characterName).Area.Place(
                anchor: Vector2.Zero, position: new(-14, 22), size: new(400, 356));
        else
            frame.AddCharacterBehind(characterName, xFromCenter: 0, height: 330);
        frame.Object.AddLabel(text, TextStyle.PopupText)
            .Area.Fill(left: isOnBoard ? 390 : Theme.Margin, bottom: 76, right: Theme.Margin, top: 60);
        boardAreas[message] = boardArea.Object;
        return frame.Object.AddButtonRow();
    }

    /// <summary>
    /// A message without a board leaves them all hidden.
    /// </summary>
    protected void ShowBoard(T message)
    {
        foreach (var (boardMessage, boardArea) in boardAreas)
            boardArea.SetActive(EqualityComparer<T>.Default.Equals(boardMessage, message));
    }

    /// <summary>
    /// Looks at the board's own switch, which says nothing about whether the popup itself is open.
    /// The message must have a board, or the lookup throws.
    /// </summary>
    protected bool IsShown(T message) => boardAreas[message].IsActiveSelf;

    protected static UILocLabelTextMesh AddCountdown(SceneObject board)
    {
        var label = board.AddLabel(LocIDs.Shop_TimeRemainingHM, TextStyle.PaperTitle);
        label.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: Theme.Margin, bottom: 80,
            right: Theme.Margin, top: -150);
        return label;
    }

    /// <summary>
    /// Drops part minutes and returns at least minMinutes, even for a time that has passed. For
    /// example, 95.5 minutes give 1 and 35, and -3 minutes with a minimum of 10 give 0 and 10.
    /// </summary>
    protected static LocSubstring[] FormatHoursAndMinutes(TimeSpan remainingTime, int minMinutes)
    {
        var minutes = Math.Max((int)remainingTime.TotalMinutes, minMinutes);
        return [(minutes / 60).ToString(), (minutes % 60).ToString()];
    }
}
