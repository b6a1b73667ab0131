/*
 * An event without data: its type alone carries the message.
 */
namespace Korvu.Events;

public readonly struct DisciplineSelectionFinishedEvent;
