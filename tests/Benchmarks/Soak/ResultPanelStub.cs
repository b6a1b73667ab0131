using Korvu.Game.Battle.Match;

namespace Korvu.Benchmarks.Soak;

/// <summary>Replaces the panel that tells the player who has won.</summary>
[TestService]
public sealed class ResultPanelStub : IMatchPanels, IServiceStandard
{
    public bool IsShown { get; set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public void ShowResults() => IsShown = true;
}
