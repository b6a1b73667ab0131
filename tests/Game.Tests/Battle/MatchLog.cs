using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;
using Newtonsoft.Json;

namespace Korvu.Game.Tests.Battle;

/// <summary>Records a match before each step, as the player and the referee see it.</summary>
public sealed class MatchLog : IRealtimeCallbacks
{
    public MatchLog()
    {
        NetworkingService.Client.AddCallbacks(this);
        var (state, playerId) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!.photonID);
        ShownStates[playerId] = [];
        GameplayService.steps.BeforeNextStep += () =>
            ShownStates[playerId]
                .Add(StateComparison.ListValues(state, includesHandAndGraveyard: id => id == playerId));
        MasterServerManager.Instance!.BeforeChange += () =>
        {
            var refereeState = MasterServerManager.Instance.gameState;
            foreach (var viewerId in refereeState.players.Keys)
                RefereeStates.GetOrAdd(viewerId)
                    .Add(StateComparison.ListValues(refereeState, includesHandAndGraveyard: id => id == viewerId));
        };
    }

    /// <summary>The states of this device's copy. Contains a list only for the local player.</summary>
    public StatesByPlayer ShownStates { get; } = [];

    /// <summary>The referee's states. Each player's list leaves out the cards hidden from that player.</summary>
    public StatesByPlayer RefereeStates { get; } = [];

    /// <summary>Each message begins with the number of steps that were recorded before it.</summary>
    public List<string> Messages { get; } = [];

    void IRealtimeCallbacks.OnEvent(EventData data) =>
        Messages.Add($"{ShownStates.Values.Single().Count}: {data.Code} {JsonConvert.SerializeObject(data.Content)}");

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    /// <summary>Returns null if all states are equal. Ignores steps that the player has not seen.</summary>
    public static string? FindDifference(StatesByPlayer refereeStates, StatesByPlayer shownStates)
    {
        foreach (var (playerId, playerStates) in shownStates)
        {
            var expectedStates = refereeStates.GetValueOrDefault(playerId) ?? [];
            foreach (var (index, (expectedState, playerState)) in expectedStates.Zip(playerStates).Index())
                if (!expectedState.SequenceEqual(playerState))
                    return $"player {playerId}, before step {index + 1}: "
                        + StateComparison.DescribeDifference(expectedState, playerState);
        }
        return null;
    }

    /// <summary>The states before each step, by the player's network id. A state is a list of text lines.</summary>
    public sealed class StatesByPlayer : Dictionary<int, List<List<string>>>
    {
        public List<List<string>> GetOrAdd(int playerId)
        {
            if (!TryGetValue(playerId, out var states))
                this[playerId] = states = [];
            return states;
        }
    }
}
