namespace Korvu.Game.Tutorial.Match;

/// <summary>The opponent in the tutorial match. The tutorial decides what it does.</summary>
public sealed class FTUE_AIPlayer : AIPlayer
{
    public override void OnStartTurn(StartTurnMessage msg) { }
}
