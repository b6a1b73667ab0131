namespace Korvu.Game.Tutorial.Match;

/// <summary>
/// Registers the players of the tutorial match, but neither deals cards nor starts the match. Steps of the tutorial
/// do that.
/// </summary>
public sealed class FTUE_PlayerRegistrationHandler(MasterServerManager server) : PlayerRegistrationHandler(server)
{
    public override void SetupAIHand(PlayerInfo player) { }

    public override bool ShouldStartGame() => false;
}
