using Korvu.Game.Screens.Battle;
using Input = Quorvell.QVUtils.Input;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Waits for the next press, wherever it is, except on what covers the table of a match: that is no answer to what stands behind it.</summary>
public sealed class TapContinueSource : UIOverlayContinueSource
{
    /// <summary>Seconds in which a press still belongs to what was there before.</summary>
    public const float MIN_TIME_ALIVE = 0.1f;

    protected override void Listen() => GlobalCoroutine.StartGlobalCoroutine(WaitForTap());

    IEnumerator WaitForTap()
    {
        yield return Wait.Seconds(MIN_TIME_ALIVE);
        while (!Input.JustWentOn || Service.Get<UIPanelService>().GetPanels<PNL_GameplayUI>().Any(static hud => hud.IsTableCovered))
            yield return null;
        Continue?.Invoke();
    }
}
