namespace Korvu.Gameplay;

/// <summary>The coin that is tossed to show who begins.</summary>
public sealed class Coin : Component
{
    public Action? OnAnimationFinishedAction;

    public void AnimationFinished() => OnAnimationFinishedAction?.Invoke();
}
