using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

/// <summary>Records a match so that it can be replayed.</summary>
public sealed class MatchRecorder : IRealtimeCallbacks
{
    readonly MasterServerManager referee = MasterServerManager.Instance!;

    ulong stateHashBeforeAction;

    public MatchRecorder()
    {
        NetworkingService.Client.AddCallbacks(this);
        referee.BeforeChange += OnBeforeChange;
    }

    /// <summary>Null before the first turn, or if the referee runs on another device.</summary>
    public MatchScript? Script { get; private set; }

    int CurrentPlayer =>
        Script!.Sides[Script.Actions.Count(static action => action is PlayerAction.EndTurn) % 2].Player;

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        if (Script is null || NetworkProtocol.OnlyRefereeSends(data.Code))
            return;
        // The referee has already handled this event. If the referee refused the action, the hash is still 0.
        if (stateHashBeforeAction != 0 && ActionEvents.ReadAction(data.Code, data.Content, CurrentPlayer) is { } action)
        {
            Script.Actions.Add(action);
            Script.Hashes.Add(stateHashBeforeAction);
        }
        stateHashBeforeAction = 0;
    }

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    void OnBeforeChange()
    {
        var state = referee.gameState;
        Script ??= new MatchScript
        {
            Seed = referee.rngSeed,
            Sides = [MatchScript.Side.Of(state.currentPlayer!), MatchScript.Side.Of(state.currentOpponent!)],
        };
        // Ending a turn raises BeforeChange twice: before the turn ends, and before the next turn starts.
        if (stateHashBeforeAction == 0)
            stateHashBeforeAction = StateComparison.ComputeHash(state, isHandVisible: static _ => true);
    }
}
