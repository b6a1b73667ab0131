namespace Korvu.Game.UI.Tweening;

/// <summary>An animation that many widgets share. Each plays a copy of its own.</summary>
public sealed class TweenPreset(TweenData tween)
{
    public TweenData Tween { get; } = tween;
}
