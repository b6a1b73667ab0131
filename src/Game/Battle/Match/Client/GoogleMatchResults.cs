namespace Korvu.Gameplay;

/// <summary>The two players of the match that is shown.</summary>
public static class GoogleMatchResults
{
    public static PlayerInfo? playerInfo => GameplayService.gameState.currentPlayer;

    public static PlayerInfo? opponentInfo => GameplayService.gameState.currentOpponent;
}
