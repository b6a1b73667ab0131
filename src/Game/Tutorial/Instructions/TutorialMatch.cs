/*
 * Tells whether the tutorial match is at rest, worked out afresh on each read.
 */
namespace Korvu.Game.Tutorial.Instructions;

static class TutorialMatch
{
    static GameplayUIManager? Screen => GameplayService.gameplayUIManager;

    /// <summary>
    /// A missing screen, an ended match or an unstarted one counts as idle; otherwise all the
    /// remaining conditions must hold.
    /// </summary>
    public static bool IsIdle =>
        Screen is not { } screen || GameplayService.gameState is var match && (match.gameEnded || !match.gameStarted
            || match.players.Values.ToArray().Any(static player => player.isActivePlayer)
                && GameplayService.steps.IsIdle && GameplayService.ActionQueue.IsIdle
                && !CardAnimation.AnyTransformBeingUsed()
                && !screen.playerHandRearrangeRunning && !screen.opponentHandRearrangeRunning);
}
