namespace Korvu.Events;

/// <summary>The player has chosen the discipline of a new creature, and its first deck exists.</summary>
public readonly struct DisciplineSelectionFinishedEvent;
