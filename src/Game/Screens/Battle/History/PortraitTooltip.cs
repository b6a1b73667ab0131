namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Explains the signs on a portrait in the history. If the card is also shown enlarged, the tooltip is beside it.
/// </summary>
sealed class PortraitTooltip : Tooltip
{
    public RectTransform? EnlargedCard { get; set; }

    protected override RectTransform? FindTarget() =>
        base.FindTarget() is { } portrait ? EnlargedCard ?? portrait : null;

    protected override bool IsShownBeside(RectTransform hovered) => hovered == EnlargedCard;

    protected override float GetMaxWidth(RectTransform hovered) =>
        hovered == EnlargedCard ? 440 : base.GetMaxWidth(hovered);
}
