namespace Korvu.Gameplay;

/// <summary>A touch starts as a tap and can become a hold or a drag.</summary>
public enum InteractionType { Invalid = -1, Tap = 0, Drag = 1, Hold = 2, Ended = 3 }
