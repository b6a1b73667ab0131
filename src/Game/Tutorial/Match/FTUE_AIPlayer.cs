namespace Korvu.Game.Tutorial.Match;

/// <summary>The opponent in the tutorial, whose actions come from the script of the tutorial.</summary>
public sealed class FTUE_AIPlayer : AIPlayer
{
    public override void OnStartTurn(StartTurnMessage msg) { }
}
