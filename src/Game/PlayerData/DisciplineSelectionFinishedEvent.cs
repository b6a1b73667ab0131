namespace Korvu.Events;

/// <summary>Raised when a new creature has a discipline and its first deck.</summary>
public readonly struct DisciplineSelectionFinishedEvent;
