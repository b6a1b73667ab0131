namespace Quorvell.Utilities.StateMachine;

/// <summary>A state of a <see cref="SimpleStateMachine"/>. Currently unused.</summary>
public sealed record SimpleState(
    Action<SimpleStateMachine>? Enter = null, Action<SimpleStateMachine>? Update = null,
    Action<SimpleStateMachine>? Exit = null);
