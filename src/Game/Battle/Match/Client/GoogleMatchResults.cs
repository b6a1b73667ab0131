namespace Korvu.Gameplay;

/// <summary>
/// The two players of the current match. This class is not used: <c>PNL_PostBattle_ResultsPopup</c> shows the results.
/// </summary>
public static class GoogleMatchResults
{
    public static PlayerInfo? playerInfo => GameplayService.gameState.currentPlayer;

    public static PlayerInfo? opponentInfo => GameplayService.gameState.currentOpponent;
}
