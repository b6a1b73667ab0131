namespace Korvu.Game.UI.Tweening;

/// <summary>A tween that starts <paramref name="StartTime"/> seconds after the sequence to which it belongs.</summary>
public sealed record ChildTween(float StartTime, TweenEntry Tween);
