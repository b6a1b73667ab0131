namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Registers its markers immediately, because markers on hidden objects do not register themselves.</summary>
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

    // A marker on an object that was never shown does not deregister itself.
    protected override void OnDestroy() => overlayAnchors.ForEach(static marker => marker.Deregister());
}
