namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Points to a tween, and to none once its slot has been used again.</summary>
public readonly record struct TweenHandle(int Index, int Generation)
{
    public bool IsNull() => Generation <= 0;
}
