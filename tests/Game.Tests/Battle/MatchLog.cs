using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;
using Newtonsoft.Json;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// Records the state of a match before each step, such as an attack. If the referee runs on this device, its state is
/// recorded as well.
/// </summary>
public sealed class MatchLog : IRealtimeCallbacks
{
    public MatchLog()
    {
        NetworkingService.Client.AddCallbacks(this);
        var (state, playerId) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!.photonID);
        ShownStates[playerId] = [];
        GameplayService.steps.BeforeChange += () =>
            ShownStates[playerId].Add(StateComparison.ListValues(state, id => id == playerId));
        MasterServerManager.Instance!.BeforeChange += () =>
        {
            var refereeState = MasterServerManager.Instance.gameState;
            foreach (var viewerId in refereeState.players.Keys)
                RefereeStates.GetOrAdd(viewerId).Add(StateComparison.ListValues(refereeState, id => id == viewerId));
        };
    }

    /// <summary>The states on this device.</summary>
    public StatesByPlayer ShownStates { get; } = [];

    /// <summary>The referee's states. Each player's list contains only what that player may know.</summary>
    public StatesByPlayer RefereeStates { get; } = [];

    /// <summary>
    /// The messages that this device has received. Each begins with the number of steps that were recorded before it.
    /// </summary>
    public List<string> Messages { get; } = [];

    void IRealtimeCallbacks.OnEvent(EventData data) =>
        Messages.Add($"{ShownStates.Values.Single().Count}: {data.Code} {JsonConvert.SerializeObject(data.Content)}");

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    /// <summary>
    /// Returns the first difference between the states of the player and of the referee, or null. Ignores the referee's
    /// last steps if they had not reached the player when the match ended.
    /// </summary>
    public static string? FindDifference(StatesByPlayer refereeStates, StatesByPlayer shownStates)
    {
        foreach (var (playerId, states) in shownStates)
        {
            var expectedStates = refereeStates.GetValueOrDefault(playerId) ?? [];
            foreach (var (index, (expectedState, shownState)) in expectedStates.Zip(states).Index())
                if (!expectedState.SequenceEqual(shownState))
                    return $"player {playerId}, before step {index + 1}: "
                        + StateComparison.DescribeDifference(expectedState, shownState);
        }
        return null;
    }

    /// <summary>The states before each step, by the player's network id. Each state is a list of lines.</summary>
    public sealed class StatesByPlayer : Dictionary<int, List<List<string>>>
    {
        public List<List<string>> GetOrAdd(int player)
        {
            if (!TryGetValue(player, out var states))
                this[player] = states = [];
            return states;
        }
    }
}
