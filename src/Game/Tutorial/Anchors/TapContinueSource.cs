using Korvu.Game.Screens.Battle;
using Input = Quorvell.QVUtils.Input;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>
/// Waits for the next press anywhere on the screen. In a match, presses do not count while a panel covers the table.
/// </summary>
public sealed class TapContinueSource : UIOverlayContinueSource
{
    /// <summary>For this many seconds, presses are ignored, because they were meant for the previous screen.</summary>
    public const float MIN_TIME_ALIVE = 0.1f;

    protected override void Listen() => GlobalCoroutine.StartGlobalCoroutine(WaitForTap());

    IEnumerator WaitForTap()
    {
        yield return Wait.Seconds(MIN_TIME_ALIVE);
        while (!Input.WantsToContinue || Service.Get<UIPanelService>().GetPanels<PNL_GameplayUI>()
            .Any(static hud => hud.IsTableCovered))
            yield return null;
        Continue?.Invoke();
    }
}
