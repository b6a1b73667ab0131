using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A step that points at one thing.</summary>
public abstract class AnchoredInstruction : OverlayInstruction
{
    public OverlayAnchor anchor;

    /// <summary>The card, for an anchor that is on every card.</summary>
    public string anchorInstanceID = "";
    public UIOverlayOrientation orientation;

    protected override bool IsThere() => IsThere(anchor, anchorInstanceID);

    protected UIOverlay? Show(OverlayType type) => Overlays.ShowOverlay(type, anchor, anchorInstanceID, orientation);
}

/// <summary>Torvik speaks of a thing.</summary>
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

/// <summary>Names a thing until the next tap. Idle: Torvik names things in his bubbles.</summary>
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

/// <summary>Lets the stage go dark around a thing.</summary>
public sealed class HighlightInstruction : AnchoredInstruction
{
    protected override Overlay? Show() => Show(OverlayType.Highlight);
}

/// <summary>A paw shows what to do with a thing.</summary>
public sealed class ArrowOverlayInstruction : AnchoredInstruction
{
    protected override Overlay? Show() => Show(OverlayType.PositionArrow);
}

/// <summary>An arrow leads from one thing in the arena to another.</summary>
public sealed class WorldArrowInstruction : OverlayInstruction
{
    public OverlayAnchor from, to;
    public string fromInstance = "", toInstance = "";

    protected override bool IsThere() => IsThere(from, fromInstance) && IsThere(to, toInstance);

    protected override Overlay? Show() => Overlays.ShowWSArrow(from, to, fromInstance, toInstance);
}
