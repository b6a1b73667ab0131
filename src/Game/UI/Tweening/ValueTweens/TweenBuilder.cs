namespace Korvu.Game.UI.Tweening.ValueTweens;

/// <summary>The result of <see cref="QVTween.To"/>. It only contains the handle of the new tween.</summary>
public readonly record struct TweenBuilder(TweenHandle tweenHandle)
{
    public static implicit operator TweenHandle(TweenBuilder builder) => builder.tweenHandle;
}
