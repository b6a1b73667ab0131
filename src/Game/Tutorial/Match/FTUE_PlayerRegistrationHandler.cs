namespace Korvu.Game.Tutorial.Match;

/// <summary>Lets both players in, and leaves all cards to the script.</summary>
public sealed class FTUE_PlayerRegistrationHandler(MasterServerManager server) : PlayerRegistrationHandler(server)
{
    public override void SetupAIHand(PlayerInfo player) { }

    public override bool ShouldStartGame() => false;
}
