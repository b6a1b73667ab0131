using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A step of the tutorial that points at one object.</summary>
public abstract class AnchoredInstruction : OverlayInstruction
{
    public OverlayAnchor anchor;

    /// <summary>The id of the card type, not of one instance. Empty if the anchor is not on a card.</summary>
    public string anchorInstanceID = "";
    public UIOverlayOrientation orientation;

    protected override bool TargetExists() => TargetExists(anchor, anchorInstanceID);

    protected UIOverlay? Show(OverlayType type) => Overlays.ShowOverlay(type, anchor, anchorInstanceID, orientation);
}

/// <summary>Shows a speech bubble in which Torvik, the player's teacher, explains an object.</summary>
public sealed class CalloutInstruction : AnchoredInstruction
{
    public LocID calloutText = 0;

    protected override Overlay? Show()
    {
        var overlay = Show(OverlayType.Callout);
        (overlay as CalloutOverlay)?.SetText(calloutText);
        return overlay;
    }
}

/// <summary>Currently unused.</summary>
public sealed class TextLabelInstruction : AnchoredInstruction
{
    public LocID calloutText = 0;

    protected override Overlay? Show()
    {
        var overlay = Show(OverlayType.TextLabel);
        (overlay as TextLabelOverlay)?.SetText(calloutText);
        return overlay;
    }
}

public sealed class HighlightInstruction : AnchoredInstruction
{
    protected override Overlay? Show() => Show(OverlayType.Highlight);
}

/// <summary>The arrow is a moving paw that demonstrates how to press or drag an object.</summary>
public sealed class ArrowOverlayInstruction : AnchoredInstruction
{
    protected override Overlay? Show() => Show(OverlayType.PositionArrow);
}

/// <summary>Shows an arrow from one object in the arena to another.</summary>
public sealed class WorldArrowInstruction : OverlayInstruction
{
    public OverlayAnchor from, to;
    public string fromInstance = "", toInstance = "";

    protected override bool TargetExists() => TargetExists(from, fromInstance) && TargetExists(to, toInstance);

    protected override Overlay? Show() => Overlays.ShowWSArrow(from, to, fromInstance, toInstance);
}
