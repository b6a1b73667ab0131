namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Contains the handle of a tween that <see cref="QVTween.To"/> has created.</summary>
public readonly record struct TweenBuilder(TweenHandle tweenHandle)
{
    public static implicit operator TweenHandle(TweenBuilder builder) => builder.tweenHandle;
}
