namespace Korvu.Game.Tutorial.Match;

/// <summary>The opponent in the tutorial match. It acts only when a step of the tutorial makes it act.</summary>
public sealed class FTUE_AIPlayer : AIPlayer
{
    public override void OnStartTurn(StartTurnMessage msg) { }
}
