/*
 * Chaining helpers for building state machines: each adding method returns the machine, and
 * OrThrow turns access before construction into an exception instead of a null.
 */
namespace Korvu.Game.Screens.Flow;

static class StateMachineExtensions
{
    public static StateMachine OrThrow(this StateMachine? machine) =>
        machine ?? throw new InvalidOperationException("HubWorld FSM has not been initialised");

    public static StateMachine AddState(this StateMachine machine, string name, Action? onEnter = null,
        Action? onExit = null) =>
        machine.AddState(new State(name, (_, _) => onEnter?.Invoke(), _onUpdate: null, _ => onExit?.Invoke()));

    /// <summary>
    /// Adds one-way transitions only; a way back needs its own call with the names swapped.
    /// </summary>
    public static StateMachine AddTransitions(this StateMachine machine, string from,
        params ReadOnlySpan<string> targets)
    {
        foreach (var target in targets)
            machine.AddTransition(from, target);
        return machine;
    }
}
