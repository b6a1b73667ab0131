namespace Korvu.Game.Tutorial.Match;

/// <summary>The master in the match that teaches. He does only what the script tells him.</summary>
public sealed class FTUE_AIPlayer : AIPlayer
{
    public override void OnStartTurn(StartTurnMessage msg) { }
}
