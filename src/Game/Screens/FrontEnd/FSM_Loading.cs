using Quorvell.GameFramework;

namespace Korvu.Game.Screens.FrontEnd;

/// <summary>Where the game is between its launch and its first screen. It begins before any service exists.</summary>
static class FSM_Loading
{
    static StateMachine? fsm;

    public static StateMachine FSM => fsm ?? throw new InvalidOperationException("HubWorld FSM has not been initialised");

    [FSMContructor(0)]
    static void ConstructLoadingFSM(StateMachineConstructor constructor)
    {
        fsm = new StateMachine("Loading")
            .AddState(new State("LoadingScreen"))
            .AddState(new State("SplashScreen"))
            .AddTransitionOnEvent<GameStartupCompleteEvent>("SplashScreen", "LoadingScreen")
            .SetStartState("SplashScreen");
        constructor.AddState(fsm).SetStartState(fsm);
    }
}
