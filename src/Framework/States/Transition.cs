namespace Quorvell.GameFramework;

/// <summary>
/// A transition between two states, or from any state if <see cref="From"/> is null. Its callback runs before the state
/// changes, and can be synchronous or asynchronous.
/// </summary>
public readonly record struct Transition(
    BaseState? From, BaseState To, Func<bool>? Condition, Action? OnTransition,
    Func<Task>? OnTransitionAsync, string? Name)
{
    public override string ToString() =>
        (From is null ? "" : From.Name + " ") + "-> " + To.Name + (Name is null ? "" : $" ({Name})");
}
