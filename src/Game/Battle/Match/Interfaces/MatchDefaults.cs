namespace Korvu.Game.Battle.Match;

/// <summary>
/// Default implementations for matches without a signed-in player or without menus. The attribute prevents them from
/// replacing the real services.
/// </summary>
[TestService]
sealed class MatchDefaults : IMatchAccount, IMatchPanels, IBattleScreen
{
    public static MatchDefaults Instance { get; } = new();
}
