namespace Korvu.Gameplay;

/// <summary>The phase of the player's touch.</summary>
public enum InteractionGeneric { Invalid = -1, Began = 0, Held = 1, Ended = 2 }
