using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Simulation;
using Newtonsoft.Json;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// Records the state of a match before each step: as this device shows it, and as the referee knows it if the referee
/// runs in this process.
/// </summary>
public sealed class MatchLog : IRealtimeCallbacks
{
    public MatchLog()
    {
        NetworkingService.Client.AddCallbacks(this);
        var (shown, viewer) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!.photonID);
        Shown[viewer] = [];
        GameplayService.steps.BeforeChange += () => Shown[viewer].Add(StateHash.Describe(shown, id => id == viewer));
        MasterServerManager.Instance!.BeforeChange += () =>
        {
            var state = MasterServerManager.Instance.gameState;
            foreach (var player in state.players.Keys)
                Referee.GetOrAdd(player).Add(StateHash.Describe(state, id => id == player));
        };
    }

    /// <summary>The steps as the player's device shows them, by network id.</summary>
    public Steps Shown { get; } = [];

    /// <summary>The same steps in the referee's copy, reduced to what that player may know.</summary>
    public Steps Referee { get; } = [];

    /// <summary>The messages that this device received, each with the number of steps shown until then.</summary>
    public List<string> Heard { get; } = [];

    void IRealtimeCallbacks.OnEvent(EventData data) =>
        Heard.Add($"{Shown.Values.Single().Count}: {data.Code} {JsonConvert.SerializeObject(data.Content)}");

    void IRealtimeCallbacks.OnLeftRoom() => NetworkingService.Client.RemoveCallbacks(this);

    /// <summary>
    /// Returns the first difference between what the player sees and what the referee knows, or null. When the match
    /// ends, some steps may still be on their way.
    /// </summary>
    public static string? FindDifference(Steps referee, Steps shown)
    {
        foreach (var (player, steps) in shown)
        {
            var expected = referee.GetValueOrDefault(player) ?? [];
            foreach (var (index, (truth, seen)) in expected.Zip(steps).Index())
                if (!truth.SequenceEqual(seen))
                    return $"player {player}, before step {index + 1}: {StateHash.Difference(truth, seen)}";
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
