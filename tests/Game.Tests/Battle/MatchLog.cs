using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;
using Newtonsoft.Json;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// Records the state of a match before each step. If the referee runs in this process, its state is recorded too.
/// </summary>
public sealed class MatchLog : IRealtimeCallbacks
{
    public MatchLog()
    {
        NetworkingService.Client.AddCallbacks(this);
        var (shown, viewer) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!.photonID);
        ShownSteps[viewer] = [];
        GameplayService.steps.BeforeChange += () => ShownSteps[viewer].Add(StateHash.Describe(shown, id => id == viewer));
        MasterServerManager.Instance!.BeforeChange += () =>
        {
            var state = MasterServerManager.Instance.gameState;
            foreach (var player in state.players.Keys)
                RefereeSteps.GetOrAdd(player).Add(StateHash.Describe(state, id => id == player));
        };
    }

    /// <summary>The states on this device, by the network id of its player.</summary>
    public Steps ShownSteps { get; } = [];

    /// <summary>The referee's states, reduced to what each player may know, by network id.</summary>
    public Steps RefereeSteps { get; } = [];

    /// <summary>The messages that this device has received. Each begins with the number of steps until then.</summary>
    public List<string> Messages { get; } = [];

    void IRealtimeCallbacks.OnEvent(EventData data) =>
        Messages.Add($"{ShownSteps.Values.Single().Count}: {data.Code} {JsonConvert.SerializeObject(data.Content)}");

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    /// <summary>
    /// Returns the first difference between the states of the player and of the referee, or null. The player's list may
    /// be shorter, because the last steps may not have arrived when the match ends.
    /// </summary>
    public static string? FindDifference(Steps referee, Steps shown)
    {
        foreach (var (player, steps) in shown)
        {
            var expected = referee.GetValueOrDefault(player) ?? [];
            foreach (var (index, (expectedState, shownState)) in expected.Zip(steps).Index())
                if (!expectedState.SequenceEqual(shownState))
                    return $"player {player}, before step {index + 1}: {StateHash.Difference(expectedState, shownState)}";
        }
        return null;
    }

    public sealed class Steps : Dictionary<int, List<List<string>>>
    {
        public List<List<string>> GetOrAdd(int player)
        {
            if (!TryGetValue(player, out var steps))
                this[player] = steps = [];
            return steps;
        }
    }
}
