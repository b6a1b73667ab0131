namespace Korvu.Game.UI.Tweening;

/// <summary>An animation that many widgets share. Each of them plays its own copy.</summary>
public sealed class TweenPreset(TweenData tween)
{
    public TweenData Tween { get; } = tween;
}
