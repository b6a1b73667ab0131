namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Refers to a tween. The handle becomes invalid when the slot is used again.</summary>
public readonly record struct TweenHandle(int Index, int Generation)
{
    public bool IsNull() => Generation <= 0;
}
