namespace Korvu.Game.Battle.Match;

/// <summary>
/// Stands in for the player's account, the menus and the battle screen in matches that run without them. As a
/// <c>TestService</c>, it is never started automatically.
/// </summary>
[TestService]
sealed class MatchDefaults : IMatchAccount, IMatchPanels, IBattleScreen
{
    public static MatchDefaults Instance { get; } = new();
}
