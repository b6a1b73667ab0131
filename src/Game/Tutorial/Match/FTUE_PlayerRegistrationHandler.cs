namespace Korvu.Game.Tutorial.Match;

/// <summary>
/// Registers the players of the tutorial match. Steps of the tutorial deal the cards and start the match.
/// </summary>
public sealed class FTUE_PlayerRegistrationHandler(MasterServerManager server) : PlayerRegistrationHandler(server)
{
    public override void SetupAIHand(PlayerInfo player) { }

    public override bool ShouldStartGame() => false;
}
