namespace Korvu.Game.Battle.Match;

/// <summary>
/// Replaces the player's account, the menus and the battle screen in matches that run without them. As a
/// <c>TestService</c>, it never takes the place of the real services.
/// </summary>
[TestService]
sealed class MatchDefaults : IMatchAccount, IMatchPanels, IBattleScreen
{
    public static MatchDefaults Instance { get; } = new();
}
