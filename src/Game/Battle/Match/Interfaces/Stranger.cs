namespace Korvu.Game.Battle.Match;

/// <summary>
/// Stands in where nobody watches, nobody is signed in, or no menu is there. It must not start with the game's services, or it would
/// answer in their place.
/// </summary>
[TestService]
sealed class Stranger : IMatchAccount, IMatchPanels, IBattleScreen
{
    public static Stranger Instance { get; } = new();
}
