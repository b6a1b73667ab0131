namespace Korvu.Game.Tutorial.Match;

/// <summary>Only registers the players, because the tutorial itself deals the cards and starts the match.</summary>
public sealed class FTUE_PlayerRegistrationHandler(MasterServerManager server) : PlayerRegistrationHandler(server)
{
    public override void SetupAIHand(PlayerInfo player) { }

    public override bool ShouldStartGame() => false;
}
