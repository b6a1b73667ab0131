namespace Korvu.Game.Screens.MainMenu;

/// <summary>
/// A popup about a challenge between friends. Before it closes, the player has time to read its last message.
/// </summary>
public abstract class ChallengePopup : UIPanel
{
    bool closing;

    protected override void OnShowCalled() => closing = false;

    protected void Close(float afterSeconds = 1)
    {
        if (closing || !IsActiveAndEnabled)
            return;
        closing = true;
        StartRoutine(CloseAfter(afterSeconds));
    }

    IEnumerator CloseAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        UI_ClosePopup_Cancel();
    }
}
