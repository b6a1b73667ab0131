/*
 * Shows an overlay once its target exists and the table is idle, and completes when the overlay
 * reports that the player may continue. Subclasses supply the overlay and the test for its target.
 */
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A tutorial step that points at an object until the player performs an action.</summary>
public abstract class OverlayInstruction : Instruction
{
    const float MaxSecondsUntilShown = 10;

    public ContinueSourceEnum continueSource;

    /// <summary>If true, the overlay is visible only while the player drags something.</summary>
    public bool inverseFades;

    bool hasPlayerActed;

    protected FTUEOverlayService Overlays => blackboard!.ftueOverlayService;

    public sealed override void OnInstructionStart()
    {
        // Created before the wait, so that an action performed before the overlay appears is
        // noticed too.
        if (continueSource != ContinueSourceEnum.ScreenTap)
            UIOverlayContinueSource.CreateContinueSource(continueSource, () => hasPlayerActed = true,
                _onPlayerStartAction: null, _onPlayerEndAction: null);
        GlobalCoroutine.StartGlobalCoroutine(ShowWhenReady());
    }

    protected abstract Overlay? Show();

    protected abstract bool TargetExists();

    protected static bool TargetExists(OverlayAnchor anchor, string instanceID) =>
        AnchorRegistry.TryGetAnchorMarker(anchor, out _, instanceID);

    IEnumerator ShowWhenReady()
    {
        var clock = World.Current.Clock;
        var waitEnd = clock.Now + MaxSecondsUntilShown;
        // After MaxSecondsUntilShown the wait ends anyway, and Show is tried even if the target is
        // missing or the table still moves.
        while (!hasPlayerActed && clock.Now < waitEnd && !(TargetExists() && TutorialMatch.IsIdle))
            yield return null;
        // If the player has already acted, or Show returns null, there is nothing to wait for and
        // the step completes.
        if (hasPlayerActed || Show() is not { } overlay)
        {
            CompleteInstruction();
            yield break;
        }
        overlay.Init(continueSource, inverseFades);
        overlay.OnOverlayContinue += OnContinue;

        void OnContinue(Overlay completedOverlay, OverlayType type)
        {
            completedOverlay.OnOverlayContinue -= OnContinue;
            CompleteInstruction();
        }
    }
}
