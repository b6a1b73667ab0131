namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Registers its markers at once, even those on hidden objects.</summary>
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

    // Objects that were never shown do not call OnDestroy, so their markers are removed here.
    protected override void OnDestroy() => overlayAnchors.ForEach(static marker => marker.Deregister());
}
