namespace Quorvell.GameFramework;

/// <param name="From">Null for a transition from any state.</param>
/// <param name="OnTransition">Runs before the state changes.</param>
/// <param name="OnTransitionAsync">Completes before the state changes.</param>
public readonly record struct Transition(
    BaseState? From, BaseState To, Func<bool>? Condition, Action? OnTransition,
    Func<Task>? OnTransitionAsync, string? Name)
{
    public override string ToString() =>
        (From is null ? "" : From.Name + " ") + "-> " + To.Name + (Name is null ? "" : $" ({Name})");
}
