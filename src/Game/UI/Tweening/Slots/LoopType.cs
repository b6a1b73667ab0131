namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Currently unused.</summary>
public enum LoopType { Reset = 0, YoYo = 1 }
