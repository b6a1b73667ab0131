namespace Korvu.Game.UI.Tweening.ValueTweens;

/// <summary>
/// Refers to a tween in <see cref="QVTween.Tweens"/>. A later tween at the same index has another generation.
/// </summary>
public readonly record struct TweenHandle(int Index, int Generation)
{
    public bool IsNull() => Generation <= 0;
}
