using Korvu.Game.Screens.Battle;
using Input = Quorvell.QVUtils.Input;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Continues the tutorial after the next press anywhere on the screen.</summary>
public sealed class TapContinueSource : UIOverlayContinueSource
{
    /// <summary>Earlier presses were still meant for the previous screen.</summary>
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
