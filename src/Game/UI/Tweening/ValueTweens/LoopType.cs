namespace Korvu.Game.UI.Tweening.ValueTweens;

/// <summary>Currently unused.</summary>
public enum LoopType { Reset = 0, YoYo = 1 }
