namespace Quorvell.GameFramework;

/// <summary>Holds the state machine that switches between menus, matches and the tutorial.</summary>
public static class GameFSM
{
    static StateMachine? fsm;

    public static bool FSMReady => fsm is not null;

    public static StateMachine FSM => fsm ?? throw new InvalidOperationException("Game FSM has not been initialised");

    internal static void SetGameFSM(StateMachine? _fsm) => fsm = _fsm;
}
