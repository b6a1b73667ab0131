/*
 * Shows and hides a panel through a bool parameter of its animator and reports the end as a task.
 * Play sets the parameter and creates the task, while the component added by the constructor
 * watches the clip and completes the task through its event.
 */
using Korvu.Engine.Animation;

namespace Quorvell.UIPanels;

public sealed class Animator_PanelAnimationHandler : IPanelAnimationHandler
{
    public const string EnabledAnimationParameterName = "Enabled";

    readonly Animator panelAnimator;
    /// <summary>
    /// Holds the source of the latest call only, and is null until then, so earlier clip events do
    /// nothing.
    /// </summary>
    TaskCompletionSource<bool>? currentCompletionSource;

    public Animator_PanelAnimationHandler(Animator _panelAnimator)
    {
        panelAnimator = _panelAnimator;
        if (panelAnimator.Controller is null)
            throw new InvalidOperationException(
                $"{panelAnimator.Object.Name} animator is missing an animator controller");
        panelAnimator.Object.Add<AnimationEventCallbacks>().OnClipFinished += () =>
            currentCompletionSource?.TrySetResult(true);
    }

    public Task TurnOn() => Play(enabled: true);

    public Task TurnOff() => Play(enabled: false);

    Task Play(bool enabled)
    {
        // Without clips no event would ever complete the task.
        if (!panelAnimator.Controller!.Clips.Any())
            return Task.CompletedTask;
        panelAnimator.SetBool(EnabledAnimationParameterName, enabled);
        currentCompletionSource = MainThread.CreateCompletionSource<bool>();
        return currentCompletionSource.Task;
    }

    /// <summary>Raises an event shortly before the end of each clip.</summary>
    public sealed class AnimationEventCallbacks : Component
    {
        const float SecondsBeforeEnd = 0.05f;

        (AnimatorState? State, float Time) previousFrame;

        public event Action? OnClipFinished;

        protected override void LateUpdate()
        {
            var animator = Get<Animator>()!;
            if (animator.CurrentState() is not { Clip: { } clip } state)
                return;
            var clipTime = animator.NormalizedTime() * clip.Length;
            // A new state, or a time that has gone back, counts as a fresh start, so the event can
            // be raised again.
            var previousTime = previousFrame.State == state && previousFrame.Time <= clipTime
                ? previousFrame.Time : -1;
            previousFrame = (state, clipTime);
            var eventTime = clip.Length - SecondsBeforeEnd;
            // Raised only in the frame that passes the mark: for a clip of 1 second, going from
            // 0.94 to 0.96 raises it, and 0.96 to 0.98 doesn't.
            if (previousTime < eventTime && clipTime >= eventTime)
                OnClipFinished?.Invoke();
        }
    }
}
