namespace Korvu.Game.Tutorial.Instructions;

/// <summary>The table of the tutorial match, if it exists.</summary>
static class Table
{
    static GameplayUIManager? Screen => GameplayService.gameplayUIManager;

    /// <summary>
    /// True if no action is in progress and one of the players is active. Then the objects on the table do not move.
    /// </summary>
    public static bool IsIdle =>
        Screen is not { } screen || GameplayService.gameState is var match && (match.gameEnded || !match.gameStarted
            || match.players.Values.ToArray().Any(static player => player.isActivePlayer)
                && GameplayService.steps.IsIdle && GameplayService.ActionQueue.IsIdle
                && !CardAnimation.AnyTransformBeingUsed()
                && !screen.playerHandRearrangeRunning && !screen.opponentHandRearrangeRunning);
}
