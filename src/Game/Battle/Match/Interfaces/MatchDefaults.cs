namespace Korvu.Game.Battle.Match;

// Without this attribute, the framework would start this class as a service.
[TestService]
sealed class MatchDefaults : IPlayerDataForMatch, IMatchPanels, IBattleScreen
{
    public static MatchDefaults Instance { get; } = new();
}
