// The arrow with which a fighter or hero of the player looks for whom to attack.

/// <summary>The arrow appears.</summary>
public readonly record struct FighterTargetingEvent(RuntimeCard card);

/// <summary>The arrow is cleared, whether or not one was shown.</summary>
public readonly record struct FighterTargetingEndEvent(RuntimeCard card);
