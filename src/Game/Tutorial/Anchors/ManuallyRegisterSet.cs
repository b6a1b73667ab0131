namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Registers anchors before any other object starts.</summary>
public sealed class ManuallyRegisterSet : Component
{
    public List<AnchorMarker> overlayAnchors = [];

    protected override void OnCreate()
    {
        foreach (var marker in overlayAnchors)
        {
            marker.SetManualRegister(true);
            marker.ManualRegister();
        }
    }

    // Markers on objects that were never shown do not receive their own destroy event.
    protected override void OnDestroy() => overlayAnchors.ForEach(static marker => marker.Deregister());
}
