namespace Korvu.Gameplay;

/// <summary>What the player's touch is so far. A tap is one that has just begun to rest.</summary>
public enum InteractionType { Invalid = -1, Tap = 0, Drag = 1, Hold = 2, Ended = 3 }
