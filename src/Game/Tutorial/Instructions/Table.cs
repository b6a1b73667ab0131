namespace Korvu.Game.Tutorial.Instructions;

/// <summary>The table of the match that teaches, if there is one.</summary>
static class Table
{
    static GameplayUIManager? Screen => GameplayService.gameplayUIManager;

    /// <summary>Nothing is on its way any more, and it is somebody's turn: what is pointed at stays where it is.</summary>
    public static bool IsAtRest => Screen is not { } screen || GameplayService.gameState is var match && (match.gameEnded || !match.gameStarted
        || match.players.Values.ToArray().Any(static player => player.isActivePlayer)
            && GameplayService.steps.IsSettled && GameplayService.ActionQueue.IsIdle && !CardAnimation.AnyTransformBeingUsed()
            && !screen.playerHandRearrangeRunning && !screen.opponentHandRearrangeRunning);
}
