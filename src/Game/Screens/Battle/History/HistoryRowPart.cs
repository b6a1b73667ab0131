namespace Korvu.Game.Screens.Battle.History;

/// <summary>A part of a history row: a portrait, a sign, a bar or a gap.</summary>
/// <param name="AddTo">The vector is the middle of the part's left edge.</param>
readonly record struct HistoryRowPart(float Width, Action<HistoryRow, Vector2> AddTo)
{
    public const float PortraitSize = 72;

    /// <summary>For a portrait with two numbers: the changes of attack and life.</summary>
    const float ExtraWidthForTwoNumbers = 56;

    const float SignWidth = 40;

    public static HistoryRowPart Gap(float width) => new(width, static (_, _) => { });

    public static HistoryRowPart Portrait(Participant participant, float scale = 1)
    {
        var width = (participant.Outcome is { attack: not 0, life: not 0 }
            ? PortraitSize + ExtraWidthForTwoNumbers : PortraitSize) * scale;
        return new(width, (row, leftMiddle) => row.AddPortrait(leftMiddle, width, scale).Show(participant));
    }

    public static HistoryRowPart Portrait(RuntimePower power, float scale = 1) =>
        new(PortraitSize * scale,
            (row, leftMiddle) => row.AddPortrait(leftMiddle, PortraitSize * scale, scale).Show(power));

    public static HistoryRowPart Sign(string icon, Color color, float size, float angle = 0) =>
        new(SignWidth, (row, leftMiddle) =>
        {
            var sign = row.AddImage(leftMiddle + new Vector2(SignWidth / 2, HistoryRow.PortraitOffsetY), new(size));
            (sign.Sprite, sign.Color, sign.PreserveAspect, sign.Object.LocalAngles) =
                (WidgetSprites.Icon(icon), color, true, new(0, 0, angle));
            var tooltipTextId = icon switch
            {
                HistoryEntry.NoCauseIcon => LocIDs.Battle_ByItself,
                HistoryEntry.ReactionOfCardInHandIcon => LocIDs.Battle_FromHand,
                _ => 0,
            };
            (sign.Get<Tooltip>()!.TextId, sign.IsRaycastTarget) = (tooltipTextId, tooltipTextId != 0);
        });

    /// <summary>A bar between two rounds. A round is a turn of the opponent and the player's next turn.</summary>
    public static HistoryRowPart RoundBoundary(float width) => new(width, static (row, leftMiddle) =>
    {
        var bar = row.AddImage(leftMiddle, new(5, HistoryRow.LineHeight - 22));
        (bar.Sprite, bar.Color, bar.PreserveAspect, bar.Object.LocalAngles) =
            (Sprite.White, Color.Parse("#B89A78"), false, default);
        bar.IsRaycastTarget = false;
    });
}
