using Korvu.Game.UI.Tweening;

namespace Korvu.Gameplay;

/// <summary>Currently unused.</summary>
public sealed class UI_DrawCardPreview : Component
{
    const float SecondsShown = 3;

    public ShowHideTweenAnimator animator = null!;
    public CardRenderUI cardRenderer = null!;

    Routine? hideRoutine;

    public void PreviewDrawCard(CardID cardId)
    {
        var isAlreadyShown = hideRoutine is { IsDone: false };
        hideRoutine?.Stop();
        cardRenderer.RenderCard(cardId).Forget();
        if (!isAlreadyShown)
            animator.Show();
        hideRoutine = StartRoutine(HideAfterDelay());
    }

    IEnumerator HideAfterDelay()
    {
        yield return Wait.Seconds(SecondsShown);
        animator.Hide();
    }
}
