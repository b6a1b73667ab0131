namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Refers to a tween in <see cref="QVTween.Tweens"/>, until another tween uses the same index.</summary>
public readonly record struct TweenHandle(int Index, int Generation)
{
    public bool IsNull() => Generation <= 0;
}
