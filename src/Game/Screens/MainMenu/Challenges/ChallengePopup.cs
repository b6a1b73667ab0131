namespace Korvu.Game.Screens.MainMenu;

/// <summary>Tells of a challenge between friends, and stays until its last word can have been read.</summary>
public abstract class ChallengePopup : UIPanel
{
    const float ReadingTime = 1;

    bool closing;

    protected override void OnShowCalled() => closing = false;

    protected void Close()
    {
        if (closing || !IsActiveAndEnabled)
            return;
        closing = true;
        StartRoutine(CloseInTime());
    }

    IEnumerator CloseInTime()
    {
        yield return Wait.Seconds(ReadingTime);
        UI_ClosePopup_Cancel();
    }
}
