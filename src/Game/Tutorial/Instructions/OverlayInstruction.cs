using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>
/// A step that points at something until the player has done what it asks. It waits for the thing to be there and at rest. A player
/// who is faster than that needs no pointing.
/// </summary>
public abstract class OverlayInstruction : Instruction
{
    /// <summary>Seconds after which a thing that does not come is not worth waiting for.</summary>
    const float Patience = 10;

    public ContinueSourceEnum continueSource;

    /// <summary>Shows the overlay only while the player is at it.</summary>
    public bool inverseFades;

    bool isDone;

    protected FTUEOverlayService Overlays => blackboard!.ftueOverlayService;

    public sealed override void OnInstructionStart()
    {
        if (continueSource != ContinueSourceEnum.ScreenTap)
            UIOverlayContinueSource.CreateContinueSource(continueSource, () => isDone = true, null, null);
        GlobalCoroutine.StartGlobalCoroutine(Teach());
    }

    protected abstract Overlay? Show();

    protected abstract bool IsThere();

    protected static bool IsThere(OverlayAnchor anchor, string instanceID) => AnchorRegistry.TryGetAnchorMarker(anchor, out _, instanceID);

    IEnumerator Teach()
    {
        var clock = World.Current.Clock;
        for (var end = clock.Now + Patience; !isDone && clock.Now < end && !(IsThere() && Table.IsAtRest);)
            yield return null;
        if (isDone || Show() is not { } overlay)
        {
            CompleteInstruction();
            yield break;
        }
        overlay.Init(continueSource, inverseFades);
        overlay.OnOverlayContinue += End;

        void End(Overlay ended, OverlayType type)
        {
            ended.OnOverlayContinue -= End;
            CompleteInstruction();
        }
    }
}
