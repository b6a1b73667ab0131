namespace Korvu.Game.Tutorial.Instructions;

static class TutorialMatch
{
    static GameplayUIManager? Screen => GameplayService.gameplayUIManager;

    /// <summary>
    /// Whether a turn is in progress (not the pause between two turns) and nothing on the table moves. Also true if no
    /// match is running.
    /// </summary>
    public static bool IsIdle =>
        Screen is not { } screen || GameplayService.gameState is var match && (match.gameEnded || !match.gameStarted
            || match.players.Values.ToArray().Any(static player => player.isActivePlayer)
                && GameplayService.steps.IsIdle && GameplayService.ActionQueue.IsIdle
                && !CardAnimation.AnyTransformBeingUsed()
                && !screen.playerHandRearrangeRunning && !screen.opponentHandRearrangeRunning);
}
