using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

/// <summary>Records a match so that it can be replayed. The referee must run in this process.</summary>
public sealed class MatchRecorder : IRealtimeCallbacks
{
    readonly MasterServerManager referee = MasterServerManager.Instance!;

    /// <summary>
    /// The hash of the referee's state when the referee accepted an action whose message has not arrived here yet. 0 if
    /// there is none.
    /// </summary>
    ulong acceptedStateHash;

    public MatchRecorder()
    {
        NetworkingService.Client.AddCallbacks(this);
        referee.BeforeChange += OnSettled;
    }

    /// <summary>Null before the first turn, or if the referee runs on another device.</summary>
    public MatchScript? Script { get; private set; }

    int CurrentPlayer => Script!.Sides[Script.Actions.Count(static action => action is MatchAction.EndTurn) % 2].Player;

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        if (Script is null || NetworkProtocol.IsFromReferee(data.Code))
            return;
        // The referee receives each message before this device.
        if (acceptedStateHash != 0 && ActionEvents.Read(data.Code, data.Content, CurrentPlayer) is { } action)
        {
            Script.Actions.Add(action);
            Script.Hashes.Add(acceptedStateHash);
        }
        acceptedStateHash = 0;
    }

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    void OnSettled()
    {
        var state = referee.gameState;
        Script ??= new MatchScript
        {
            Seed = referee.rngSeed,
            Sides = [MatchScript.Side.Of(state.currentPlayer!), MatchScript.Side.Of(state.currentOpponent!)],
        };
        // This event is raised again at the beginning of a turn. Only the first hash after an action counts.
        if (acceptedStateHash == 0)
            acceptedStateHash = StateHash.Of(state, static _ => true);
    }
}
