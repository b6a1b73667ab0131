namespace Korvu.Game.Screens.Flow;

/// <summary>Helpers for the state machines of the menus and matches.</summary>
static class StateMachineExtensions
{
    /// <summary>Throws if the state machine does not exist yet.</summary>
    public static StateMachine OrThrow(this StateMachine? machine) =>
        machine ?? throw new InvalidOperationException("HubWorld FSM has not been initialised");

    /// <summary>Adds a state whose actions need no arguments.</summary>
    public static StateMachine AddState(this StateMachine machine, string name, Action? onEnter = null,
        Action? onExit = null) =>
        machine.AddState(new State(name, (_, _) => onEnter?.Invoke(), null, _ => onExit?.Invoke()));

    /// <summary>Permits changes from one state to each of the targets.</summary>
    public static StateMachine Permit(this StateMachine machine, string from, params ReadOnlySpan<string> targets)
    {
        foreach (var target in targets)
            machine.AddTransition(from, target);
        return machine;
    }
}
