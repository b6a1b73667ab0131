namespace Korvu.Gameplay;

/// <summary>The coin toss that shows who begins.</summary>
public sealed class Coin : Component
{
    public Action? OnAnimationFinishedAction;

    /// <summary>Called at the end of the animation.</summary>
    public void AnimationFinished() => OnAnimationFinishedAction?.Invoke();
}
