namespace Korvu.Game.Screens.MainMenu;

/// <summary>Tells of a challenge between friends, and stays until its last word can have been read.</summary>
public abstract class ChallengePopup : UIPanel
{
    bool closing;

    protected override void OnShowCalled() => closing = false;

    protected void Close(float readingTime = 1)
    {
        if (closing || !IsActiveAndEnabled)
            return;
        closing = true;
        StartRoutine(CloseIn(readingTime));
    }

    IEnumerator CloseIn(float seconds)
    {
        yield return Wait.Seconds(seconds);
        UI_ClosePopup_Cancel();
    }
}
