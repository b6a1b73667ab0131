using Korvu.Game.Battle.Match;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Replaces the panel with the result of a match. When the game shows it, the game also knows who has won.
/// </summary>
[TestService]
public sealed class ResultPanelStub : IMatchPanels, IServiceStandard
{
    public bool IsShown { get; set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public void ShowResults() => IsShown = true;
}
