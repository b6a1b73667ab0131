using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

/// <summary>Records a match so that it can be replayed. This only works if the referee runs in this process.</summary>
public sealed class MatchRecorder : IRealtimeCallbacks
{
    readonly MasterServerManager referee = MasterServerManager.Instance!;

    /// <summary>
    /// The hash of the referee's state before an accepted action, until the action is recorded. Otherwise 0.
    /// </summary>
    ulong hashBeforeAction;

    public MatchRecorder()
    {
        NetworkingService.Client.AddCallbacks(this);
        referee.BeforeChange += OnActionStarting;
    }

    /// <summary>Null before the first turn, or if the referee runs on another device.</summary>
    public MatchScript? Script { get; private set; }

    int CurrentPlayer => Script!.Sides[Script.Actions.Count(static action => action is MatchAction.EndTurn) % 2].Player;

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        if (Script is null || NetworkProtocol.IsFromReferee(data.Code))
            return;
        // The referee gets each message first. The hash is only set if the referee has accepted the action.
        if (hashBeforeAction != 0 && ActionEvents.Read(data.Code, data.Content, CurrentPlayer) is { } action)
        {
            Script.Actions.Add(action);
            Script.Hashes.Add(hashBeforeAction);
        }
        hashBeforeAction = 0;
    }

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    void OnActionStarting()
    {
        var state = referee.gameState;
        Script ??= new MatchScript
        {
            Seed = referee.rngSeed,
            Sides = [MatchScript.Side.Of(state.currentPlayer!), MatchScript.Side.Of(state.currentOpponent!)],
        };
        // BeforeChange is raised twice when a turn ends. Only the first time comes before the action.
        if (hashBeforeAction == 0)
            hashBeforeAction = StateComparison.ComputeHash(state, static _ => true);
    }
}
