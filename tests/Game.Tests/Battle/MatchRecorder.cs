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
    public MatchRecording? Recording { get; private set; }

    int CurrentPlayer =>
        Recording!.Sides[Recording.Actions.Count(static action => action is PlayerAction.EndTurn) % 2].Player;

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        if (Recording is null || NetworkProtocol.OnlyRefereeSends(data.Code))
            return;
        // The referee has already handled this event. If the referee accepted the action,
        // OnBeforeChange has set the hash.
        if (stateHashBeforeAction != 0 && ActionEvents.ReadAction(data.Code, data.Content, CurrentPlayer) is { } action)
        {
            Recording.Actions.Add(action);
            Recording.Hashes.Add(stateHashBeforeAction);
        }
        stateHashBeforeAction = 0;
    }

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    void OnBeforeChange()
    {
        var state = referee.gameState;
        Recording ??= new MatchRecording
        {
            Seed = referee.rngSeed,
            Sides = [MatchRecording.Side.Of(state.currentPlayer!), MatchRecording.Side.Of(state.currentOpponent!)],
        };
        // Ending a turn raises BeforeChange twice: before the turn ends, and before the next turn starts.
        if (stateHashBeforeAction == 0)
            stateHashBeforeAction = StateComparison.ComputeHash(state, includesHandAndGraveyard: static _ => true);
    }
}
