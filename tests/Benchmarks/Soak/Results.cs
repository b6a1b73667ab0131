using Korvu.Game.Battle.Match;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Notices when the game would show the result of a match. Only then does the game know the result and report it to the
/// server.
/// </summary>
[TestService]
public sealed class Results : IMatchPanels, IServiceStandard
{
    public bool AreShown { get; set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public void ShowResults() => AreShown = true;
}
