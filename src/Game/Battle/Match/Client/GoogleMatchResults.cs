namespace Korvu.Gameplay;

/// <summary>Gives access to the two players of the current match. Currently unused.</summary>
public static class GoogleMatchResults
{
    public static PlayerInfo? playerInfo => GameplayService.gameState.currentPlayer;

    public static PlayerInfo? opponentInfo => GameplayService.gameState.currentOpponent;
}
