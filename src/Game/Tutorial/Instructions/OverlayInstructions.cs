using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A step that points at one object.</summary>
public abstract class AnchoredInstruction : OverlayInstruction
{
    public OverlayAnchor anchor;

    /// <summary>All cards have the same anchors, so an anchor on a card also needs the card's id.</summary>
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

/// <summary>Shows the name of an object until the next tap. Currently unused.</summary>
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

/// <summary>Darkens the screen around an object.</summary>
public sealed class HighlightInstruction : AnchoredInstruction
{
    protected override Overlay? Show() => Show(OverlayType.Highlight);
}

/// <summary>Shows a moving paw that demonstrates how to press or drag an object.</summary>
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
