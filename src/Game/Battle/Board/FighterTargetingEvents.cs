/// <summary>The player starts to choose a target for an attack by this card.</summary>
public readonly record struct FighterTargetingEvent(RuntimeCard card);

/// <summary>The player no longer chooses a target for an attack by this card.</summary>
public readonly record struct FighterTargetingEndEvent(RuntimeCard card);
