namespace Quorvell.GameFramework;

/// <summary>Provides the root state machine. Its states are the parts of the game, such as menus and matches.</summary>
public static class GameFSM
{
    static StateMachine? fsm;

    public static bool FSMReady => fsm is not null;

    public static StateMachine FSM => fsm ?? throw new InvalidOperationException("Game FSM has not been initialised");

    internal static void SetGameFSM(StateMachine? _fsm) => fsm = _fsm;
}
