using Korvu.Game.Screens.Battle;
using Input = Quorvell.QVUtils.Input;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>
/// Waits for the next press anywhere on the screen. In a match, presses on panels that cover the table do not count.
/// </summary>
public sealed class TapContinueSource : UIOverlayContinueSource
{
    /// <summary>Presses within this time, in seconds, were still meant for the previous screen.</summary>
    public const float MIN_TIME_ALIVE = 0.1f;

    protected override void Listen() => GlobalCoroutine.StartGlobalCoroutine(WaitForTap());

    IEnumerator WaitForTap()
    {
        yield return Wait.Seconds(MIN_TIME_ALIVE);
        while (!Input.JustContinued || Service.Get<UIPanelService>().GetPanels<PNL_GameplayUI>()
            .Any(static hud => hud.IsTableCovered))
            yield return null;
        Continue?.Invoke();
    }
}
