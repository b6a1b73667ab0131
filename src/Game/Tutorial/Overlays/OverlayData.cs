/*
 * Maps overlay types to the templates from which PNL_FTUEOverlays.Initialise builds its pools, and
 * keeps the WSArrowOverlay template in a field of its own.
 */
namespace Korvu.Game.Tutorial.Overlays;

/// <summary>The templates of the tutorial's overlays, such as callouts and arrows.</summary>
public sealed class OverlayData
{
    public const string ResourcePath = "FTUEOverlays/OverlayData";

    public Dictionary<OverlayType, Template> overlays = [];

    public Template WSArrowPrefab = null!;

    /// <summary>
    /// Builds a new instance at each read, so entries added to one result do not show in the next.
    /// </summary>
    public static OverlayData Default => new()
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
