namespace Korvu.Game.UI.Tweening;

/// <summary>A part of a sequence, and the seconds after which it starts.</summary>
public sealed record ChildTween(float StartTime, TweenEntry Tween);
