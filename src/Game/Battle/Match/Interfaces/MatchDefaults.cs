namespace Korvu.Game.Battle.Match;

/// <summary>
/// Replaces the account, the menus and the battle screen in matches that have none, with the default implementations
/// in their interfaces.
/// </summary>
// Without this attribute, the framework would start this class as a service.
[TestService]
sealed class MatchDefaults : IPlayerDataForMatch, IMatchPanels, IBattleScreen
{
    public static MatchDefaults Instance { get; } = new();
}
