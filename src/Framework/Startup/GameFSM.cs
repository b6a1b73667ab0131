namespace Quorvell.GameFramework;

/// <summary>The root state machine. All parts of the game use it to change the current state.</summary>
public static class GameFSM
{
    static StateMachine? fsm;

    public static bool FSMReady => fsm is not null;

    public static StateMachine FSM => fsm ?? throw new InvalidOperationException("Game FSM has not been initialised");

    internal static void SetGameFSM(StateMachine? _fsm) => fsm = _fsm;
}
