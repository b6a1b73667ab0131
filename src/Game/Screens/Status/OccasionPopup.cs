namespace Korvu.Game.Screens.Status;

/// <summary>A popup for several occasions. Each has a board of its own, and one of them shows.</summary>
public abstract class OccasionPopup<T> : UIPanel where T : struct, Enum
{
    readonly Dictionary<T, SceneObject> boards = [];

    /// <summary>Makes the board for an occasion, with somebody who brings it; the row of one or two keys below it is the answer.</summary>
    /// <param name="isInside">Whether he stands on the board beside the text, not behind it.</param>
    protected SceneObject AddBoard(T occasion, string bringer, LocID title, LocID text, bool isInside = false)
    {
        var stand = Object.AddArea($"{occasion}");
        (stand.SizeDelta, stand.AnchoredPosition) = (new(920, 460), new(0, -60));
        var frame = stand.Object.AddFrame(title, out _);
        frame.Area.Fill();
        if (isInside)
            frame.Object.AddPuppet(bringer).Area.At(Vector2.Zero, new(-14, 22), new(400, 356));
        else
            frame.AddOnlooker(bringer, 0, 330);
        frame.Object.AddLabel(text, TypeStyle.Story).Area.Fill(isInside ? 390 : Look.Margin, 76, Look.Margin, 60);
        boards[occasion] = stand.Object;
        return frame.Object.AddButtonRow();
    }

    protected void ShowBoard(T occasion)
    {
        foreach (var (kind, board) in boards)
            board.SetActive(EqualityComparer<T>.Default.Equals(kind, occasion));
    }

    /// <summary>A line above the keys of a board, for the time that is left.</summary>
    protected static UILocLabelTextMesh AddCountdown(SceneObject board)
    {
        var label = board.AddLabel(LocIDs.Shop_TimeRemainingHM, TypeStyle.Heading);
        label.Area.Between(Vector2.Zero, new(1, 0), Look.Margin, 80, Look.Margin, -150);
        return label;
    }

    /// <summary>The hours and minutes that are left. Nobody is told of less than these minutes.</summary>
    protected static LocSubstring[] Describe(TimeSpan left, int leastMinutes)
    {
        var minutes = Math.Max((int)left.TotalMinutes, leastMinutes);
        return [(minutes / 60).ToString(), (minutes % 60).ToString()];
    }
}
