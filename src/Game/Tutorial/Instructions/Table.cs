namespace Korvu.Game.Tutorial.Instructions;

/// <summary>The table on which the tutorial match is played.</summary>
static class Table
{
    static GameplayUIManager? Screen => GameplayService.gameplayUIManager;

    /// <summary>Whether nothing on the table moves during a turn. Also true if no match is running.</summary>
    public static bool IsIdle =>
        Screen is not { } screen || GameplayService.gameState is var match && (match.gameEnded || !match.gameStarted
            || match.players.Values.ToArray().Any(static player => player.isActivePlayer)
                && GameplayService.steps.IsIdle && GameplayService.ActionQueue.IsIdle
                && !CardAnimation.AnyTransformBeingUsed()
                && !screen.playerHandRearrangeRunning && !screen.opponentHandRearrangeRunning);
}
