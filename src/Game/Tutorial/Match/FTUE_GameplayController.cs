/*
 * Gives the tutorial opponent its own life total, written after the base stats into both the
 * gameplay and the server copy of the state, so they agree.
 */
namespace Korvu.Game.Tutorial.Match;

public sealed class FTUE_GameplayController : GameplayController
{
    /// <summary>The life of the opponent, not of the player.</summary>
    public int playerLife = 15;

    protected override void SetNamedStats()
    {
        base.SetNamedStats();
        foreach (var matchCopy in (ReadOnlySpan<GameState>)[GameplayService.gameState,
            MasterServerManager.Instance!.gameState])
            matchCopy.GetPlayer(opponentInfo.photonID)!.life.baseValue = playerLife;
    }
}
