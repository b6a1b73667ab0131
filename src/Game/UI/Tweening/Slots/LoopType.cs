namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>What a looping tween does at its end.</summary>
public enum LoopType { Reset = 0, YoYo = 1 }
