namespace Korvu.Gameplay;

/// <summary>The coin that decides who begins.</summary>
public sealed class Coin : Component
{
    public Action? OnAnimationFinishedAction;

    /// <summary>Called by its animation.</summary>
    public void AnimationFinished() => OnAnimationFinishedAction?.Invoke();
}
