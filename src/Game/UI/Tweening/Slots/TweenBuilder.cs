namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>The handle of a new tween, as <see cref="QVTween.To"/> returns it.</summary>
public readonly record struct TweenBuilder(TweenHandle tweenHandle)
{
    public static implicit operator TweenHandle(TweenBuilder builder) => builder.tweenHandle;
}
