namespace Korvu.Gameplay;

/// <summary>
/// The coin that shows who begins. The screen that tosses it calls <see cref="AnimationFinished"/> at the end.
/// </summary>
public sealed class Coin : Component
{
    public Action? OnAnimationFinishedAction;

    public void AnimationFinished() => OnAnimationFinishedAction?.Invoke();
}
