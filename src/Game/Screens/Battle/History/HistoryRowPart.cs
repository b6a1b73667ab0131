namespace Korvu.Game.Screens.Battle.History;

/// <summary>A part of a history row: a portrait, an icon, or a gap.</summary>
/// <param name="Draw">Adds the part to a row, with its left edge at this position.</param>
readonly record struct HistoryRowPart(float Width, Action<HistoryRow, Vector2> Draw)
{
    public const float FaceSize = 72;

    /// <summary>Two numbers need more room than one.</summary>
    const float SecondNumber = 56;

    const float SignWidth = 40;

    public static HistoryRowPart Gap(float width) => new(width, static (_, _) => { });

    public static HistoryRowPart Of(Participant who, float scale = 1)
    {
        var width = (who.Told is { attack: not 0, life: not 0 } ? FaceSize + SecondNumber : FaceSize) * scale;
        return new(width, (row, left) => row.AddFace(left, width, scale).Show(who));
    }

    public static HistoryRowPart Of(RuntimePower power, float scale = 1) =>
        new(FaceSize * scale, (row, left) => row.AddFace(left, FaceSize * scale, scale).Show(power));

    public static HistoryRowPart Sign(string icon, Color color, float size, float angle = 0) =>
        new(SignWidth, (row, left) =>
        {
            var sign = row.AddSign(left + new Vector2(SignWidth / 2, HistoryRow.Lift), new(size));
            (sign.Sprite, sign.Color, sign.PreserveAspect, sign.Object.LocalAngles) =
                (WidgetSprites.Icon(icon), color, true, new(0, 0, angle));
            // The faces on both sides explain all other signs.
            sign.RaycastTarget = icon is HistoryEntry.NoCauseIcon or HistoryEntry.HandIcon;
            sign.Get<Tooltip>()!.Text = icon == HistoryEntry.HandIcon ? LocIDs.Battle_FromHand : LocIDs.Battle_ByItself;
        });

    /// <summary>A line between what happened in one turn of the opponent and in the next.</summary>
    public static HistoryRowPart TurnBoundary(float width) => new(width, static (row, left) =>
    {
        var cut = row.AddSign(left, new(5, HistoryRow.Height - 22));
        (cut.Sprite, cut.Color, cut.PreserveAspect, cut.Object.LocalAngles) =
            (Sprite.White, Color.Parse("#B89A78"), false, default);
        cut.RaycastTarget = false;
    });
}
