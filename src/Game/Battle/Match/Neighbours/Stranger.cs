using Korvu.Gameplay;

namespace Korvu.Game.Battle.Match;

/// <summary>Stands in where nobody watches, nobody is signed in, or no menu is there.</summary>
sealed class Stranger : IMatchAccount, IMatchPanels, IBattleScreen
{
    public static Stranger Instance { get; } = new();
}
