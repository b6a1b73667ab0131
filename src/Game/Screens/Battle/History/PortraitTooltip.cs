namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Explains the signs on a portrait in the history. If the enlarged card is shown, the tooltip is beside it.
/// </summary>
sealed class PortraitTooltip : Tooltip
{
    public RectTransform? Card { get; set; }

    protected override RectTransform? FindTarget() => base.FindTarget() is { } face ? Card ?? face : null;

    protected override bool IsShownBeside(RectTransform pointed) => pointed == Card;

    protected override float GetMaxWidth(RectTransform pointed) => pointed == Card ? 440 : base.GetMaxWidth(pointed);
}
