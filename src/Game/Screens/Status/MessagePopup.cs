namespace Korvu.Game.Screens.Status;

/// <summary>A popup with a board for each of several messages. Only one board is visible.</summary>
public abstract class MessagePopup<T> : UIPanel where T : struct, Enum
{
    readonly Dictionary<T, SceneObject> boards = [];

    /// <summary>
    /// Makes the board for a message, with a character beside or behind it. Returns the row below the text, to which
    /// the caller adds buttons.
    /// </summary>
    /// <param name="isInside">Whether the character stands on the board beside the text.</param>
    protected SceneObject AddBoard(T occasion, string character, LocID title, LocID text, bool isInside = false)
    {
        var stand = Object.AddArea($"{occasion}");
        (stand.SizeDelta, stand.AnchoredPosition) = (new(920, 460), new(0, -60));
        var frame = stand.Object.AddFrame(title, out _);
        frame.Area.Fill();
        if (isInside)
            frame.Object.AddCharacter(character).Area.At(Vector2.Zero, new(-14, 22), new(400, 356));
        else
            frame.AddCharacterBehind(character, 0, 330);
        frame.Object.AddLabel(text, TextStyle.PopupText).Area.Fill(isInside ? 390 : Theme.Margin, 76, Theme.Margin, 60);
        boards[occasion] = stand.Object;
        return frame.Object.AddButtonRow();
    }

    protected void ShowBoard(T occasion)
    {
        foreach (var (kind, board) in boards)
            board.SetActive(EqualityComparer<T>.Default.Equals(kind, occasion));
    }

    protected bool IsShown(T occasion) => boards[occasion].IsActiveSelf;

    /// <summary>A line above the buttons of a board that shows the remaining time.</summary>
    protected static UILocLabelTextMesh AddCountdown(SceneObject board)
    {
        var label = board.AddLabel(LocIDs.Shop_TimeRemainingHM, TextStyle.Heading);
        label.Area.Between(Vector2.Zero, new(1, 0), Theme.Margin, 80, Theme.Margin, -150);
        return label;
    }

    /// <summary>The remaining hours and minutes. A shorter time than the given minutes is rounded up to them.</summary>
    protected static LocSubstring[] FormatTime(TimeSpan left, int leastMinutes)
    {
        var minutes = Math.Max((int)left.TotalMinutes, leastMinutes);
        return [(minutes / 60).ToString(), (minutes % 60).ToString()];
    }
}
