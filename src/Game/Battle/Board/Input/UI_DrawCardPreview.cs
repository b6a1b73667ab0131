using Korvu.Game.UI.Tweening;

namespace Korvu.Gameplay;

/// <summary>Shows a drawn card for a moment. Currently unused: drawn cards are shown on the table.</summary>
public sealed class UI_DrawCardPreview : Component
{
    const float ShowTime = 3;

    public ShowHideTweenAnimator animator = null!;
    public CardRenderUI cardRenderer = null!;

    Routine? display;

    public void PreviewDrawCard(CardID cardId)
    {
        var isShown = display is { IsDone: false };
        display?.Stop();
        cardRenderer.RenderCard(cardId).Forget();
        if (!isShown)
            animator.Show();
        display = StartRoutine(Hide());
    }

    IEnumerator Hide()
    {
        yield return Wait.Seconds(ShowTime);
        animator.Hide();
    }
}
