using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Popups;

/// <summary>Says below a text field why it was refused: the notice shakes red, turns white, and fades.</summary>
public sealed class UI_BadWordFeedback : Component
{
    Routine? invalidTextAnim;

    public TweenAnimator bodyTweenAnimation { get; set; } = null!;

    public UILocLabelTextMesh popupBodyText { get; set; } = null!;

    public float timeBeforeFade { get; set; } = 3;

    public void PlayInvalidFeedback(LocID textToDisplay)
    {
        popupBodyText.Set(textToDisplay);
        bodyTweenAnimation.Play();
        invalidTextAnim?.Stop();
        invalidTextAnim = StartRoutine(Show());
    }

    IEnumerator Show()
    {
        var seconds = MathF.Max(bodyTweenAnimation.Tween.Tween.Seconds, 0.01f);
        for (var elapsed = 0f; bodyTweenAnimation.IsAnimating; elapsed += Time.Delta)
        {
            popupBodyText.TextColour = Color.Lerp(Color.Parse("#FF4A4A"), Color.White, elapsed / seconds);
            yield return null;
        }
        for (var elapsed = 0f; elapsed < timeBeforeFade; elapsed += Time.Delta)
        {
            popupBodyText.TextColour = Color.White.WithAlpha(1 - Math.Clamp(elapsed - (timeBeforeFade - 1), 0, 1));
            yield return null;
        }
        popupBodyText.SetTextDirectly("");
    }
}
