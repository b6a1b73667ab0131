namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>A tween that is being described.</summary>
public readonly record struct TweenBuilder(TweenHandle tweenHandle)
{
    public static implicit operator TweenHandle(TweenBuilder builder) => builder.tweenHandle;
}
