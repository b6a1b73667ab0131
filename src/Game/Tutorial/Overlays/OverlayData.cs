namespace Korvu.Game.Tutorial.Overlays;

/// <summary>What each kind of overlay is made from.</summary>
public sealed class OverlayData
{
    public const string Path = "FTUEOverlays/OverlayData";

    public Dictionary<OverlayType, Template> overlays = [];
    public Template WSArrowPrefab = null!;

    public static OverlayData Shipped => new()
    {
        overlays =
        {
            [OverlayType.Callout] = CalloutOverlay.Template,
            [OverlayType.PositionArrow] = SSArrowOverlay.Template,
            [OverlayType.TextLabel] = TextLabelOverlay.Template,
            [OverlayType.Highlight] = HighlightOverlay.Template,
        },
        WSArrowPrefab = WSArrowOverlay.Template,
    };
}
