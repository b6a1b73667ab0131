namespace Korvu.Game.UI.Tweening;

/// <summary>One animation of a sequence.</summary>
/// <param name="StartTime">In seconds after the start of the sequence.</param>
public sealed record ChildTween(float StartTime, TweenEntry Tween);
