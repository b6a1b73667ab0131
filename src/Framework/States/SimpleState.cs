namespace Quorvell.Utilities.StateMachine;

/// <summary>
/// A state of a <see cref="SimpleStateMachine"/>. All callbacks are optional. Currently unused: the game uses
/// <c>StateMachine</c>.
/// </summary>
public sealed record SimpleState(
    Action<SimpleStateMachine>? Enter = null, Action<SimpleStateMachine>? Update = null,
    Action<SimpleStateMachine>? Exit = null);
