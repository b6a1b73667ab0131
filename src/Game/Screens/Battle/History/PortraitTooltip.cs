namespace Korvu.Game.Screens.Battle.History;

/// <summary>A tooltip that appears beside the portrait's enlarged card if there is one.</summary>
sealed class PortraitTooltip : Tooltip
{
    public RectTransform? EnlargedCardArea { get; set; }

    protected override RectTransform? FindHovered() =>
        base.FindHovered() is { } portrait ? EnlargedCardArea ?? portrait : null;

    protected override bool MustBeBeside(RectTransform hovered) => EnlargedCardArea is not null;

    protected override float GetMaxWidth(RectTransform hovered) =>
        EnlargedCardArea is not null ? 440 : base.GetMaxWidth(hovered);
}
