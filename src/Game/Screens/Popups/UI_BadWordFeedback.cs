/*
 * Shows a refusal on a strip of cloth that stays invisible until it is needed. `AddTo` builds the
 * strip and connects its parts, and `PlayInvalidFeedback` then sets the text, starts the shake and
 * hands over to the routine `AnimateMessage`. That routine turns the text from red to white,
 * waits, fades the strip out and clears the text.
 */
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Popups;

/// <summary>Tells the player why a text was refused.</summary>
public sealed class UI_BadWordFeedback : Component
{
    Routine? invalidTextAnim;
    CanvasGroup group = null!;

    public TweenAnimator bodyTweenAnimation { get; set; } = null!;

    public UILocLabelTextMesh popupBodyText { get; set; } = null!;

    /// <summary>
    /// How many seconds the message stays after shaking. During the last of these seconds, the message fades out.
    /// </summary>
    public float timeBeforeFade { get; set; } = 3;

    internal static UI_BadWordFeedback AddTo(SceneObject parent, out RectTransform area)
    {
        var strip = parent.AddPainting(new ClothStrip(Palette.Plum), "Refusal");
        // Clicks pass through the strip, which stays in place even while it is transparent.
        strip.IsRaycastTarget = false;
        area = strip.Area;
        return strip.Object.Add<UI_BadWordFeedback>(feedback =>
        {
            feedback.group = strip.Object.Add<CanvasGroup>(static group => group.Alpha = 0);
            var label = strip.Object.AddLabel(textId: 0, TextStyle.Caption);
            label.Area.Fill(left: 30, bottom: 0, right: 30, top: 4);
            feedback.popupBodyText = label;
            feedback.bodyTweenAnimation = label.Object.Add<TweenAnimator>(
                static animator => (animator.AutoPlay, animator.Tween) = (false, new(CommonTweens.Shake)));
        });
    }

    public void PlayInvalidFeedback(LocID textToDisplay)
    {
        popupBodyText.Set(textToDisplay);
        group.Alpha = 1;
        bodyTweenAnimation.Play();
        // A second refusal can arrive while the first is still visible. Without this stop, two
        // routines would write the colour and the opacity, and the older one would hide the new
        // message too early.
        invalidTextAnim?.Stop();
        invalidTextAnim = StartRoutine(AnimateMessage());
    }

    IEnumerator AnimateMessage()
    {
        // The lower limit avoids a division by zero if the tween has no length.
        var shakeSeconds = MathF.Max(bodyTweenAnimation.Tween.Tween.Seconds, 0.01f);
        for (var elapsed = 0f; bodyTweenAnimation.IsAnimating; elapsed += Time.Delta)
        {
            popupBodyText.TextColour = Color.Lerp(Color.Parse("#FF4A4A"), Color.White, elapsed / shakeSeconds);
            yield return null;
        }
        popupBodyText.TextColour = Color.White;
        for (var elapsed = 0f; elapsed < timeBeforeFade; elapsed += Time.Delta)
        {
            // With 3 seconds, the opacity is 1 until second 2, 0.5 at 2.5 and close to 0 at the
            // end. With less than one second, the fade starts partly transparent: 0.5 seconds
            // begin at 0.5.
            group.Alpha = 1 - Math.Clamp(elapsed - (timeBeforeFade - 1), 0, 1);
            yield return null;
        }
        group.Alpha = 0;
        popupBodyText.SetTextDirectly("");
    }
}
