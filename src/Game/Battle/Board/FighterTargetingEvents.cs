// Events for the arrow with which the player selects the target of an attack. The card is the attacker.

/// <summary>The arrow appears.</summary>
public readonly record struct FighterTargetingEvent(RuntimeCard card);

/// <summary>The arrow has been removed.</summary>
public readonly record struct FighterTargetingEndEvent(RuntimeCard card);
