using Korvu.Game.Battle.Match;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Notices when a player would be shown how his match went. Only then does the game know it, and tell the server.
/// </summary>
[TestService]
public sealed class Results : IMatchPanels, IServiceStandard
{
    public bool AreShown { get; set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public void ShowResults() => AreShown = true;
}
