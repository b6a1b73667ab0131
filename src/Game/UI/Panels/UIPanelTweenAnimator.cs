/*
 * Plays the open, close and idle tweens of a panel, one at a time. TurnOn and TurnOff stop
 * whatever is running, start their tween and return a task that completes when that tween does.
 * After opening, the idle tween starts, and the task does not wait for it.
 */
using Korvu.Game.UI.Tweening;

namespace Quorvell.UIPanels;

public sealed class UIPanelTweenAnimator : Component, IPanelAnimationHandler, ITweenAnimator
{
    TaskCompletionSource<bool>? tweenCompletionSource;

    public TweenEntry OnOpen { get; set; } = new();

    public TweenEntry OnClose { get; set; } = new();

    public TweenEntry OnIdle { get; set; } = new();

    public bool IsAnimating => OnOpen.Tween.IsAnimating || OnClose.Tween.IsAnimating || OnIdle.Tween.IsAnimating;

    public Task TurnOn() => Play(OnOpen.Tween, OnOpenTweenComplete);

    public Task TurnOff() => Play(OnClose.Tween, OnTweenComplete);

    Task Play(TweenData tween, Action onComplete)
    {
        // Two animations at once could leave the panel invisible.
        OnOpen.Tween.Stop();
        OnClose.Tween.Stop();
        OnIdle.Tween.Stop();
        tweenCompletionSource = MainThread.CreateCompletionSource<bool>();
        // Removing the handler first keeps it from being added again each time the panel opens or
        // closes.
        tween.OnComplete -= onComplete;
        tween.OnComplete += onComplete;
        // Taken before Play, as a completion callback could start another animation and replace
        // the field.
        var task = tweenCompletionSource.Task;
        tween.Play(Object);
        return task;
    }

    void OnOpenTweenComplete()
    {
        OnIdle.Tween.Play(Object);
        OnTweenComplete();
    }

    void OnTweenComplete() => tweenCompletionSource?.TrySetResult(true);
}
