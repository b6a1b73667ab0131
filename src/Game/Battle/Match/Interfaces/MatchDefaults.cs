namespace Korvu.Game.Battle.Match;

/// <summary>
/// Stands in for the account, the menus and the battle screen in matches without them. Uses the default implementations
/// in their interfaces.
/// </summary>
// Without this attribute, the framework would start this class as a service.
[TestService]
sealed class MatchDefaults : IPlayerDataForMatch, IMatchPanels, IBattleScreen
{
    public static MatchDefaults Instance { get; } = new();
}
