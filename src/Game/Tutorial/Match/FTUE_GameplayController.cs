namespace Korvu.Game.Tutorial.Match;

/// <summary>Sets the life of the opponent in the tutorial match.</summary>
public sealed class FTUE_GameplayController : GameplayController
{
    /// <summary>Despite its name, the life of the player's opponent.</summary>
    public int playerLife = 15;

    protected override void SetNamedStats()
    {
        base.SetNamedStats();
        foreach (var matchCopy in (ReadOnlySpan<GameState>)[GameplayService.gameState,
            MasterServerManager.Instance!.gameState])
            matchCopy.GetPlayer(opponentInfo.photonID)!.life.baseValue = playerLife;
    }
}
