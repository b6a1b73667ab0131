using Korvu.Gameplay;
using Korvu.Rules.Simulation;
using Varnkit;

namespace Korvu.Game.Tests.Battle;

/// <summary>Notes how a match stands before each step, on the copy that the player sees and on the referee's if that is here too.</summary>
public sealed class MatchLog
{
    readonly int viewer = GameplayService.gameState.currentPlayer!.photonID;

    public MatchLog()
    {
        var shown = GameplayService.gameState;
        GameplayService.steps.Settled += () => Shown.Add(StateHash.Describe(shown, Sees));
        MasterServerManager.Instance!.Settled += () => Referee.Add(StateHash.Describe(MasterServerManager.Instance.gameState, Sees));
    }

    public List<List<string>> Shown { get; } = [];

    public List<List<string>> Referee { get; } = [];

    /// <summary>The first difference between the two, or none.</summary>
    public string? Difference => Referee.Zip(Shown).Index()
        .Where(step => !step.Item.First.SequenceEqual(step.Item.Second))
        .Select(step => $"before step {step.Index + 1}: {StateHash.Difference(step.Item.First, step.Item.Second)}")
        .FirstOrDefault();

    bool Sees(int playerId) => playerId == viewer;
}
