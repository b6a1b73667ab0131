namespace Korvu.Game.UI.Tweening;

/// <summary>An animation that several widgets share.</summary>
public sealed class TweenPreset(TweenData tween)
{
    public TweenData Tween { get; } = tween;
}
