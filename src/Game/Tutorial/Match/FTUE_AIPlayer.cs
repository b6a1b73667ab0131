namespace Korvu.Game.Tutorial.Match;

/// <summary>The master in the tutorial match. The script controls everything that he does.</summary>
public sealed class FTUE_AIPlayer : AIPlayer
{
    public override void OnStartTurn(StartTurnMessage msg) { }
}
