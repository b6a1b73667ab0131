namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Explains the signs on a portrait in the history. If the portrait's card is shown enlarged, the tooltip is beside
/// the enlarged card.
/// </summary>
sealed class PortraitTooltip : Tooltip
{
    public RectTransform? EnlargedCard { get; set; }

    protected override RectTransform? FindTarget() =>
        base.FindTarget() is { } portrait ? EnlargedCard ?? portrait : null;

    protected override bool IsShownBeside(RectTransform hovered) => EnlargedCard is not null;

    protected override float GetMaxWidth(RectTransform hovered) =>
        EnlargedCard is not null ? 440 : base.GetMaxWidth(hovered);
}
