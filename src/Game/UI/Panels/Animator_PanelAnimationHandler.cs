using Korvu.Engine.Animation;

namespace Quorvell.UIPanels;

/// <summary>Shows and hides a panel through the "Enabled" parameter of its animator.</summary>
public sealed class Animator_PanelAnimationHandler : IPanelAnimationHandler
{
    public const string EnabledAnimationParameterName = "Enabled";

    readonly Animator panelAnimator;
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

    public Task TurnOn() => Play(true);

    public Task TurnOff() => Play(false);

    Task Play(bool enabled)
    {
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

        (AnimatorState? State, float Time) previous;

        public event Action? OnClipFinished;

        protected override void LateUpdate()
        {
            var animator = Get<Animator>()!;
            if (animator.CurrentState() is not { Clip: { } clip } state)
                return;
            var now = animator.NormalizedTime() * clip.Length;
            var previousTime = previous.State == state && previous.Time <= now ? previous.Time : -1;
            previous = (state, now);
            var end = clip.Length - SecondsBeforeEnd;
            if (previousTime < end && now >= end)
                OnClipFinished?.Invoke();
        }
    }
}
