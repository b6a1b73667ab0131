namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Wraps the handle of a new tween.</summary>
public readonly record struct TweenBuilder(TweenHandle tweenHandle)
{
    public static implicit operator TweenHandle(TweenBuilder builder) => builder.tweenHandle;
}
