namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>What a tween does at its end when it goes on.</summary>
public enum LoopType { Reset = 0, YoYo = 1 }
