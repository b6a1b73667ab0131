namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Anchors that must be known before anything else starts.</summary>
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

    // Markers on keys that were never shown are not told of their end.
    protected override void OnDestroy() => overlayAnchors.ForEach(static marker => marker.Deregister());
}
