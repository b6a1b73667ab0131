namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>How a tween repeats: always from its start, or back and forth.</summary>
public enum LoopType { Reset = 0, YoYo = 1 }
