namespace Korvu.Gameplay;

/// <summary>
/// The two players of the match whose results are shown. Currently unused: <c>PNL_PostBattle_ResultsPopup</c> shows the
/// results.
/// </summary>
public static class GoogleMatchResults
{
    public static PlayerInfo? playerInfo => GameplayService.gameState.currentPlayer;

    public static PlayerInfo? opponentInfo => GameplayService.gameState.currentOpponent;
}
