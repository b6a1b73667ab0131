namespace Korvu.Game.Screens.Battle.History;

/// <summary>A tooltip that appears beside the portrait's enlarged card if there is one.</summary>
sealed class PortraitTooltip : Tooltip
{
    public RectTransform? EnlargedCard { get; set; }

    protected override RectTransform? FindTarget() =>
        base.FindTarget() is { } portrait ? EnlargedCard ?? portrait : null;

    protected override bool IsShownBeside(RectTransform hovered) => EnlargedCard is not null;

    protected override float GetMaxWidth(RectTransform hovered) =>
        EnlargedCard is not null ? 440 : base.GetMaxWidth(hovered);
}
