namespace Quorvell.GameFramework;

/// <summary>
/// A way from one state to another, or from any state where <see cref="From"/> is missing.
/// At most one of the two callbacks is set; it runs before the change.
/// </summary>
public readonly record struct Transition(
    BaseState? From, BaseState To, Func<bool>? Condition, Action? OnTransition,
    Func<Task>? OnTransitionAsync, string? Name)
{
    public override string ToString() =>
        (From is null ? "" : From.Name + " ") + "-> " + To.Name + (Name is null ? "" : $" ({Name})");
}
