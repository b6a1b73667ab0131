namespace Korvu.Game.Screens.Flow;

/// <summary>What the machines of the front end share.</summary>
static class FrontEndMachine
{
    /// <summary>For a machine that is asked for before the start has built it.</summary>
    public static StateMachine OrFail(this StateMachine? machine) =>
        machine ?? throw new InvalidOperationException("HubWorld FSM has not been initialised");

    /// <summary>Adds a state that needs neither the machine nor, unless it says so, what it is entered with.</summary>
    public static StateMachine AddState(this StateMachine machine, string name, Action? onEnter = null, Action? onExit = null) =>
        machine.AddState(new State(name, (_, _) => onEnter?.Invoke(), null, _ => onExit?.Invoke()));

    /// <summary>Permits a change to each of these states.</summary>
    public static StateMachine Permit(this StateMachine machine, string from, params ReadOnlySpan<string> targets)
    {
        foreach (var target in targets)
            machine.AddTransition(from, target);
        return machine;
    }
}
