namespace Korvu.Gameplay;

/// <summary>The phase of a touch or a mouse click.</summary>
public enum InteractionGeneric { Invalid = -1, Began = 0, Held = 1, Ended = 2 }
