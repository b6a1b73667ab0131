using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// Records everything that determines the present match, so that it can be played again. This works only if the referee
/// runs in this process.
/// </summary>
public sealed class MatchRecorder : IRealtimeCallbacks
{
    readonly MasterServerManager referee = MasterServerManager.Instance!;

    /// <summary>
    /// The state of the referee's copy when the referee accepted the action that arrives now; 0 if there was none.
    /// </summary>
    ulong granted;

    public MatchRecorder()
    {
        NetworkingService.Client.AddCallbacks(this);
        referee.BeforeChange += OnSettled;
    }

    /// <summary>Null before the first turn, and if another device is the referee.</summary>
    public MatchScript? Script { get; private set; }

    int CurrentPlayer => Script!.Sides[Script.Actions.Count(static action => action is MatchAction.EndTurn) % 2].Player;

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        if (Script is null || NetworkProtocol.IsFromReferee(data.Code))
            return;
        // The referee has already received the message.
        if (granted != 0 && ActionEvents.Read(data.Code, data.Content, CurrentPlayer) is { } action)
        {
            Script.Actions.Add(action);
            Script.Hashes.Add(granted);
        }
        granted = 0;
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
        // Effects are settled once more when a turn begins.
        if (granted == 0)
            granted = StateHash.Of(state, static _ => true);
    }
}
