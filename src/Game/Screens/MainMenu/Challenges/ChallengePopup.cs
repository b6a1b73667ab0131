/*
 * Lets a challenge popup close itself after a delay: the first Close call counts, later ones are
 * ignored until the popup is shown again.
 */
namespace Korvu.Game.Screens.MainMenu;

public abstract class ChallengePopup : UIPanel
{
    bool isClosing;

    protected override void OnShowCalled() => isClosing = false;

    protected void Close(float afterSeconds = 1)
    {
        if (isClosing || !IsActiveAndEnabled)
            return;
        isClosing = true;
        StartRoutine(CloseAfter(afterSeconds));
    }

    IEnumerator CloseAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        UI_ClosePopup_Cancel();
    }
}
