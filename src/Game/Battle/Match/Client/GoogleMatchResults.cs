namespace Korvu.Gameplay;

/// <summary>The two players of the match that is shown. Idle: results are shown by <c>PNL_PostBattle_ResultsPopup</c>.</summary>
public static class GoogleMatchResults
{
    public static PlayerInfo? playerInfo => GameplayService.gameState.currentPlayer;

    public static PlayerInfo? opponentInfo => GameplayService.gameState.currentOpponent;
}
