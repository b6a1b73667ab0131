namespace Korvu.Events;

/// <summary>A new creature has its discipline and its first deck.</summary>
public readonly struct DisciplineSelectionFinishedEvent;
